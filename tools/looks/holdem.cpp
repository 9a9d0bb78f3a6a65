/*
 * Brings the hold'em table into the states that its pictures show, by telling it messages as a
 * server would. The functions build on one another: `Table` to `Won` form one hand, and
 * `Gathering` opens a tournament that `Round` and others carry on. Time runs between the steps, so
 * that what one message starts can move before the next arrives. A change to an early function
 * therefore shows in the pictures of all that build on it. The list `holdem` pairs the name of
 * each picture with its function.
 */
#include "engine/scene/world.h"
#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/buyin_pad.h"
#include "games/holdem/cards/card_manager.h"
#include "games/holdem/ui/auto_panel.h"
#include "games/holdem/ui/card_check.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "platform/photos/picture_manager.h"
#include "tests/games/holdem/holdem_stage.h"
#include "tools/looks/looks.h"
#include "ui/photo.h"

// Pictures of the hold'em table.
namespace {

using namespace Holdem38;
using enum GAME_STEP_03;
using enum BTN_IDX_03;

// The aces are 1 (spades), 14 (clubs), 27 (diamonds) and 40 (hearts).
const std::vector kOwn{1, 14};
// The suits follow each other in steps of 13, so 12 and 25 are queens, 27 is an ace, 33 a seven
// and 44 a five. With the two own aces the first three cards already make a full house, the five
// cards that `Flop` and `Winner` name.
const std::vector kBoard{27, 12, 25, 33, 44};

// Gives each player a face of their own. The photos count as downloaded, so that none comes late.
void ShowFaces() {
    // Walks the seats in the order of the names, so there must be a player at each of the nine
    // places and the table has to be open.
    int seat = 0;
    for (const std::string name : {"AYU", "BUDI", "CITRA", "DEWI", "EKA", "FAJAR", "GITA", "HENDRA", "INTAN"}) {
        // The texture is listed under its name first, since `ShowPhoto` below is given only that
        // name.
        cPictureManager::TexListAdd(name, PhotoTexture(Resources::FindTexture("Textures/GUEST_" + name)), false);
        Player_03& player = *Player_03::At(seat++);
        player.m_strPhotoname = name;
        ShowPhoto(player.object->Find("texProfile")->Get<Picture>(), name);
    }
}

// Opens the table for someone who watches and has no seat. The 3 passed to `Sit` is the place that
// `BuyIn` then offers.
void Watch(Driver& driver) {
    Open(World::Find("UI Root"), kWatcher);
    driver.Frames(2);
    Sit({3, 6});
    ShowFaces();
    driver.Run(1.5);
}

// Opens the table with the own player seated, the base for the scenes of a hand and for `Auto` and
// `Jackpot`.
void Table(Driver& driver) {
    Open(World::Find("UI Root"));
    driver.Frames(2);
    Sit();
    ShowFaces();
    driver.Run(1.5);
    Step(IS_START_WAIT);
}

void Blinds(Driver& driver) {
    Table(driver);
    Sit({}, 3);
    // The faces are given after each `Sit`, since the chairs it tells of may replace the photos.
    ShowFaces();
    Tell(R_CURRENTSUN<38>{.stUSER = {2, ""}});
    R_38_BLINDBET blinds{.nMOVETIME = 300, .nBBDELAY = 300};
    // Play goes down the serials: 2 is named first, 1 puts in 5'000 and 0 puts in 10'000. That is
    // why the turn goes to 8 next, and why `Bets` runs from 8 to 1 and then comes back to 0.
    blinds.lBLINDBET = {{.stUSER = {1, ""}, .stMONEY = 2'464'000, .stTOTALBETMONEY = 5'000},
                        {.stUSER = {0, ""}, .stMONEY = 1'224'500, .stTOTALBETMONEY = 10'000}};
    Tell(blinds);
}

void Dealt(Driver& driver) {
    Blinds(driver);
    // The blinds have to arrive before the step that ends them, and that step before the deal.
    driver.Run(1.2);
    Step(IS_BLIND_END);
    driver.Run(0.6);
    Deal(kOwn);
}

// Goes on to the point where the own cards have been looked at and the betting can begin.
void Peeked(Driver& driver) {
    Dealt(driver);
    driver.Run(4);
    // Nobody is there to move the pad, so the panel is told directly, after the deal had four
    // seconds to end.
    CardCheckPanel_03::Instance->CheckGagePadOff();
    driver.Run(2);
    Tell(R_38_JOKBONOTICE{.nISHAND = 1, .szHAND = "Pocket pair", .nHANDLEVEL = 8});
    // Serials 1 to 8 are the other players of a table of nine; 0 is the own player.
    for (int serial = 1; serial < 9; ++serial) Tell(R_CHECKOK<38>{0, {serial, ""}});
    Player_03::Me()->SetJokboLabel(true);
    driver.Run(0.6);
}

// The turn is at serial 8, so the buttons offered here let the own player choose ahead. The last
// message marks the call as booked.
void Booking(Driver& driver) {
    Peeked(driver);
    Turn(8, 10'000);
    Tell(R_38_BETBUTTON{{Offer(BTN_CHECKFOLD), Offer(BTN_CALL, 10'000), Offer(BTN_ANYCALL)}});
    Tell(R_BET_BOOKING<38>{static_cast<int>(BTN_CALL), 1});
}

// Lets serials 8 down to 1 act with different buttons, so that one picture shows many kinds of
// bets. Serials 6 and 2 fold here, which `Showdown` relies on.
void Bets(Driver& driver) {
    Peeked(driver);
    Bet(8, BTN_CALL, 10'000, 10'000);
    Bet(7, BTN_RAISE, 40'000, 40'000);
    Bet(6, BTN_FOLD, 0, 0);
    Bet(5, BTN_CALL, 40'000, 40'000);
    Bet(4, BTN_CHECK, 0, 0);
    // An all-in puts in all the player has, so the amount is read from the table and not written
    // here.
    Bet(3, BTN_RAISE_ALLIN, Player_03::At(3)->l_Money, Player_03::At(3)->l_Money);
    Bet(2, BTN_FOLD, 0, 0);
    Bet(1, BTN_CALL, 1'000'000, 1'000'000);
    driver.Run(0.8);
    // The own blind of 10'000 and these 30'000 make up the 40'000 to which serial 7 raised. `Flop`
    // calls with the same 30'000.
    Turn(0, 30'000);
}

void Flop(Driver& driver) {
    Bets(driver);
    Bet(0, BTN_CALL, 30'000, 30'000);
    driver.Run(0.6);
    Step(IS_BET_1ST_END);
    driver.Run(0.8);
    // The second argument is the number of new cards: 3 of the 3 shown here, then 1 of 4 and 1 of
    // 5 in `Showdown`.
    Board({kBoard.begin(), kBoard.begin() + 3}, 3);
    driver.Run(1.6);
    Tell(R_38_JOKBONOTICE{.nJOKBO = 6, .nJOKBOLEVEL = 9, .lJOKBOCARD = Wire({1, 14, 27, 12, 25})});
}

void Showdown(Driver& driver) {
    Flop(driver);
    driver.Run(1);
    Board({kBoard.begin(), kBoard.begin() + 4}, 1);
    driver.Run(1.2);
    Board(kBoard, 1);
    driver.Run(1.2);
    R_38_CARDOPEN open{.nSTEP = IS_CARD_OPEN};
    // The index is the serial. Serials 2 and 6 folded in `Bets`, so their hands are empty and the
    // loop below leaves them out. No card may appear twice among these hands and `kBoard`.
    const std::vector<std::vector<int>> hands{{1, 14}, {2, 3}, {}, {40, 13}, {5, 6}, {7, 8}, {}, {9, 10}, {11, 15}};
    // The ranks are written by hand and must fit the cards: 1 is a pair, 2 two pair and 6 a full
    // house. Serial 3 holds the ace 40 and the king 13, which with the ace and the two queens on
    // the board make two pair, so its rank is 2.
    const int ranks[] = {6, 1, 0, 2, 2, 2, 0, 1, 1};
    for (const int serial : {0, 1, 3, 4, 5, 7, 8})
        open.lUSER.push_back(
            {.stUSER = {serial, ""}, .nJOKBO = ranks[serial], .nWIN = serial ? 3 : 2, .lCARDS = Wire(hands[serial])});
    Tell(open);
}

void Winner(Driver& driver) {
    Showdown(driver);
    driver.Run(1.6);
    R_38_RESULTANI result{.nSTEP = IS_WIN_ANI1};
    // Names the same five cards as the notice in `Flop`, since the turn and the river do not
    // better the full house.
    result.lANIUSER = {{.stUSER = {0, ""},
                        .nWINLOSE = 2,
                        .nJOKBO = 6,
                        .lJOKBOCARD = Wire({1, 14, 27, 12, 25}),
                        .lRESULTCARD = Wire({1, 14, 27, 12, 25})}};
    Tell(result);
}

// Shares the money between two players: 4'000'000 go to serial 0 and 1'200'000 to serial 3.
void Paid(Driver& driver) {
    Winner(driver);
    driver.Run(1);
    R_38_RESULTINFO pot{.nSTEP = IS_WIN_MONEY1};
    pot.lRESULT = {{.stUSER = {0, ""}, .nWINLOSE = 2, .nMOVETIME = 400, .stRESULTMONEY = 4'000'000},
                   {.stUSER = {3, ""}, .nWINLOSE = 3, .nMOVETIME = 400, .stRESULTMONEY = 1'200'000}};
    Tell(pot);
}

// Closes the hand. Unlike the message in `Paid`, this one also carries the new balance of the
// winner in `stMONEY`.
void Won(Driver& driver) {
    Paid(driver);
    driver.Run(1);
    R_38_RESULTINFO last{.nSTEP = IS_LAST_ANI};
    last.lRESULT = {
        {.stUSER = {0, ""}, .stMONEY = 5'124'500, .nWINLOSE = 2, .nMOVETIME = 700, .stRESULTMONEY = 4'000'000}};
    Tell(last);
}

// Ends the hand after the first round of bets, without a board or a showdown. The list uses it
// with serial 4 and with the neighbour 1. The own balance is sent unchanged, so only the other
// player's money grows.
void OtherWins(Driver& driver, int serial) {
    Bets(driver);
    Step(IS_BET_1ST_END);
    R_38_RESULTINFO last{.nSTEP = IS_LAST_ANI};
    last.lRESULT = {
        {.stUSER = {0, ""}, .stMONEY = Player_03::Me()->l_Money, .nWINLOSE = 3},
        {.stUSER = {serial, ""}, .stMONEY = 9'124'500, .nWINLOSE = 2, .nMOVETIME = 700, .stRESULTMONEY = 4'000'000}};
    Tell(last);
}

// The pictures from here to `Champion` show a tournament, step by step.
void Gathering(Driver& driver) {
    Open(World::Find("UI Root"));
    driver.Frames(2);
    R_CHAIRSTATE<38> chairs;
    for (int serial = 0; serial < 9; ++serial) {
        chairs.lCHAIRS.push_back(Chair(serial));
        // All nine chairs are told as hidden, the state before the tournament begins.
        chairs.lCHAIRS.back().nHIDDEN = 1;
    }
    Tell(chairs);
    ShowFaces();
    Tell(R_DMROOMINFO<38>{.stANTE = 10'000, .stSTARTBUYIN = 500'000});
    Tell(R_DMREADY<38>{.szMSG = Said("The last players are taking their seats.")});
    driver.Run(1.5);
}

void Countdown(Driver& driver) {
    Gathering(driver);
    Tell(R_DMREADY<38>{.nISSHOW = 1, .nREMAINSEC = 15'000, .nSTARTDELAY = 0});
}

void Round(Driver& driver) {
    Gathering(driver);
    // The room info is told again because the ante has risen, from 10'000 in `Gathering` to 40'000
    // in round 3.
    Tell(R_DMROOMINFO<38>{.nROUNDNUM = 3, .stANTE = 40'000, .stSTARTBUYIN = 500'000});
    Tell(R_DMROUND<38>{.nROUNDNUM = 3});
}

// The own player, serial 0, is among those asked to buy in again and so gets an offer. Serials 2
// and 5 come with the counts 1 and 2.
void Rebuy(Driver& driver) {
    Round(driver);
    driver.Run(3);
    Tell(R_38_DMREBUYINCNT{{{{2, ""}, 1}, {{5, ""}, 2}}});
    Tell(R_DMREBUYIN<38>{.nROUND = 4,
                         .stMYMONEY = 2'350'000,
                         .nBUYINBTN = 1,
                         .stANTE = 80'000,
                         .nREMAINSEC = 10'000,
                         .stNEEDBUYIN = 500'000});
    Tell(R_DMREBUYINTURN<38>{.nTURNTIME = 10'000, .lUSERS = {{0, ""}, {3, ""}}});
}

// Only serials 4 and 7 are asked here, so the own player gets no offer and looks on.
void NoRebuy(Driver& driver) {
    Round(driver);
    driver.Run(3);
    Tell(R_DMREBUYINTURN<38>{.nTURNTIME = 10'000, .lUSERS = {{4, ""}, {7, ""}}});
}

void GiveUp(Driver& driver) {
    NoRebuy(driver);
    Tell(R_DMREBUYINDONE<38>{.stUSER = {4, ""}, .stBUYINMONEY = 620'000});
    // Answers for the two players asked in `NoRebuy`: 4 buys in for 620'000, while 7 comes with no
    // money and gives up 120'000 in the next message.
    Tell(R_DMREBUYINDONE<38>{.stUSER = {7, ""}});
    Tell(R_DMGIVEUPBUYIN<38>{.stTOTALMONEY = 120'000, .lBUYINS = {{7, 7, 120'000}}});
}

void Settled(Driver& driver) {
    GiveUp(driver);
    driver.Run(1.6);
    R_DMRESULTINFO<38> result{.nMOVETIME = 1'600};
    // Serial 2 gets the 120'000 that serial 7 gave up in `GiveUp`, so the two amounts have to stay
    // the same.
    result.lRESULT = {{.stUSER = {2, ""}, .stMONEY = 4'000'000, .lGETS = {{7, 120'000}}}};
    Tell(result);
}

void Champion(Driver& driver) {
    Round(driver);
    driver.Run(3);
    R_DMWINNER<38> winner{.nDELAYTIME = 1'000, .nANITIME = 8'000};
    // The photo is found by its name, which must be one of those that `ShowFaces` has listed.
    winner.lWINNERS = {{.stUSER = {2, "Citra"}, .szPHOTO = "CITRA", .stTOTALWINMONEY = 123'456'700}};
    Tell(winner);
}

// Shows effects for tournament money. No table uses them today.
void TournamentMoney(Driver& driver) {
    Round(driver);
    driver.Run(3);
    const auto seat = [](int serial) { return Player_03::FindBySerial(serial); };
    // The effects are called on the players themselves, each on another seat, so that one picture
    // can hold them all.
    seat(1)->GiveUpMoneyTakeAction(1'000'000, 4, {0, 200}, {-200, 0});
    seat(2)->DMResultMoneySum(2'000'000, 3'000'000, 4);
    seat(4)->ResultMoneySum(3'000'000, 0.5f);
    // The call inside only makes the action; `Start` is what runs it on the player.
    seat(5)->Start(seat(5)->DMWinActionEnd(0.5f, 4'000'000));
}

void BuyIn(Driver& driver) {
    Watch(driver);
    Tell(R_BUYININFO<38>{.nSIT_NO = 3,
                         .stMONEY = 1'250'000,
                         .stMIN_BUYIN = 200'000,
                         .stMAX_BUYIN = 2'200'000,
                         .nBUYIN_PER = 40,
                         .nAUTOBUYIN = 1});
}

void Auto(Driver& driver) {
    Table(driver);
    R_38_AUTOINFO info;
    for (int i = 0; i < 3; ++i) {
        // The buttons are found by counting up from the first of their kind, so the three values
        // of each must follow one another in `BTN_IDX_03`. For `i` = 2 the offers are 1'500'000
        // and 600'000.
        info.lBTNS.push_back(Offer(BTN_IDX_03(static_cast<int>(BTN_AUTO_BUYIN_1) + i), 500'000 * (i + 1)));
        info.lBTNS.push_back(Offer(BTN_IDX_03(static_cast<int>(BTN_AUTO_KEEP_1) + i), 200'000 * (i + 1)));
    }
    Tell(info);
}

// A hand of three cards, which this table does not deal.
void ThreeCards(Driver& driver) {
    Peeked(driver);
    Player_03* me = Player_03::Me();
    // The own cards are the aces 1 and 14, so 27 adds a third one. The rank set below is 3, three
    // of a kind.
    me->TakeCard(CardManager_03::Instance->Take(27));
    me->nMyJokbo = 3;
    CardCheckPanel_03::Instance->ThreeOrderPanelOn(5);
}

// A countdown and some effects of the cards.
void CardTricks(Driver& driver) {
    // The flop has to lie on the table first, since the effects below act on the cards in the
    // middle.
    Flop(driver);
    BetManager_03::Instance->BetTimeBoardOn(10);
    CardManager_03& pack = *CardManager_03::Instance;
    pack.CenterCardInfo[0]->WinEffOnOff(true);
    pack.CenterCardInfo[1]->Cover();
    pack.ThirdAllCardOpen(3);
    Player_03* other = Player_03::At(4);
    // Serial 4 shows how a player moves back into place, beginning a little to the side.
    other->Start(other->ResetPos(0, {12, 0}));
}

// Sends the jackpot to position 4 and waits until it has arrived. "holdem_13_menu" opens the menu
// on top of this.
void Jackpot(Driver& driver) {
    Table(driver);
    Tell(R_JACKPOTOPEN<38>{.nANITIME = 0, .stMONEY = 123'456'700, .nMOVETIME = 300, .nTO_POS = 4});
    driver.Run(3);
}

// The number belongs to the name of a picture and need not follow the order of this list, so
// entries can be moved without renaming their pictures.
const Looks holdem{{"holdem_01_watch", Watch, 1},
                   {"holdem_02_buyin", BuyIn, 0.5},
                   {"holdem_03_blinds", Blinds, 1},
                   {"holdem_04_peek", Dealt, 3.6},
                   {"holdem_05_booking", Booking, 1},
                   {"holdem_06_turn", Bets, 0.7, true},
                   {"holdem_07_flop", Flop, 0.8},
                   {"holdem_08_showdown", Showdown, 1.5},
                   {"holdem_09_winner", Winner, 1},
                   {"holdem_10_paid", Paid, 0.8},
                   {"holdem_14_won", Won, 1.2},
                   {"holdem_15_other_won", [](Driver& driver) { OtherWins(driver, 4); }, 1.2},
                   {"holdem_16_neighbour_won", [](Driver& driver) { OtherWins(driver, 1); }, 1.2},
                   {"holdem_20_gathering", Gathering, 0.5},
                   {"holdem_21_countdown", Countdown, 1.5},
                   {"holdem_22_round", Round, 1},
                   {"holdem_23_rebuy", Rebuy, 1.5},
                   {"holdem_24_no_rebuy", NoRebuy, 1},
                   {"holdem_25_give_up", GiveUp, 1.2},
                   {"holdem_26_settled", Settled, 0.8},
                   {"holdem_27_champion", Champion, 4},
                   {"holdem_28_tournament_money", TournamentMoney, 1.5},
                   {"holdem_11_auto", Auto, 0.5},
                   {"holdem_17_three_cards", ThreeCards, 2},
                   {"holdem_18_card_tricks", CardTricks, 3},
                   {"holdem_12_jackpot", Jackpot, 1},
                   {"holdem_13_menu",
                    [](Driver& driver) {
                        Jackpot(driver);
                        driver.Tap("menuBtn");
                    },
                    0.6}};

}  // namespace

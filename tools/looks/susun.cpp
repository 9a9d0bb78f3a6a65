/*
 * Plays scenes at the Susun table: dealing, arranging, the showdown, special hands, tournaments
 * and the jackpot. Most scripts begin with Seated and then tell the table messages, and the
 * showdowns take theirs from a Compared, which holds the hands together with their results.
 * Revealed must come before the first line is told, and the lines before scoops and the total.
 * Road is different: it signs in and plays a hand against the practice server through the buttons.
 */
#include <algorithm>

#include "engine/scene/world.h"
#include "tests/games/susun/susun_stage.h"
#include "tools/looks/looks.h"
#include "tools/looks/rebuy_offer.h"

// Pictures of the Susun table.
namespace {

using enum GAME_STEP_05;
using namespace SusunServer;

// The number of players and the player's own seat are template arguments, so that each variant is
// a plain function that fits into the table.
template <int players = 4, int own = 0>
void Seated(Driver& driver) {
    Open(World::Find("UI Root"), players, own);
    driver.Frames(2);
    Sit();
    driver.Run(1);
}

void Dealing(Driver& driver) {
    Seated(driver);
    Deal();
}

template <int players = 4>
void Making(Driver& driver) {
    Seated<players>(driver);
    // Names the thirteen cards rather than leaving them to Deal, so the player's hand is the same
    // in every picture, whatever the number of players.
    Deal("8D 8C AD KC QH 8H KS AC KD JH AH 10S 3C");
    driver.Run(3.5);
    Make();
    // Seat 1 reports its hand as set while the player is still arranging.
    Tell(R_36_SETJOKBO{.stUSER = {1, ""}});
}

void Dragon(Driver& driver) {
    Seated(driver);
    // The thirteen cards hold each rank once, which makes the dragon, and they come out of order.
    Deal("KD QH 2C 3H JS 4S 5D 6C AD 7H 8S 9D 10C");
    driver.Run(3.5);
    Make(8000);
}

// Plays a hand up to its showdown.
void Revealed(Driver& driver, const Compared& all) {
    // Deals the player the very cards that the showdown will compare. The seat is read from the
    // table, so this also works for scripts that sit elsewhere than in seat 0.
    Deal(all.hand.hands[Susun().nMySerial]);
    driver.Run(3.5);
    Make();
    driver.Run(0.5);
    Reveal();
    driver.Run(1);
}

void Compare(Driver& driver, Compared& all, int parts) {
    for (int part = 1; part <= parts; ++part) {
        if (part > 1) Rest(driver, 5);
        Tell(all.showdown.Line(part));
    }
}

// The showdown, up to line number `parts`.
template <int parts, int players = 4, int own = 0>
void Lines(Driver& driver) {
    Seated<players, own>(driver);
    Compared all;
    Revealed(driver, all);
    Compare(driver, all, parts);
}

// Two players foul: their middle lines beat their back lines.
void Foul(Driver& driver) {
    Seated(driver);
    auto hands = Compared::Usual();
    // Exchanges cards 0 to 4 with cards 5 to 9 in the hands of seats 0 and 2, which puts the
    // stronger five in the middle. The last three cards stay where they are.
    for (const int serial : {0, 2})
        std::swap_ranges(hands[serial].begin(), hands[serial].begin() + 5, &hands[serial][5]);
    Compared all(hands);
    Revealed(driver, all);
    Tell(all.showdown.Line(1));
}

template <int part>
void Special(Driver& driver) {
    Seated(driver);
    // A fixed seed deals the same cards in every run, so the pictures can be compared.
    std::mt19937 random(4);
    auto hands = DealSusunWith(4, 1, Deck("AD 2C 3H 4S 5D 6C 7H 8S 9D 10C JH QS KD"), random);
    // Seat 1 holds the given cards, one of each rank, and keeps them as dealt. Only the other
    // three hands are arranged into lines.
    for (const int serial : {0, 2, 3}) hands[serial] = Arrange(hands[serial]);
    Compared all(hands);
    Revealed(driver, all);
    Tell(all.showdown.Specials());
    // Part 0 stops at the special hands. Otherwise the script rests while they are celebrated and
    // goes on with that line of the showdown.
    if (part == 0) return;
    Rest(driver, 7.8);
    Tell(all.showdown.Line(part));
}

template <int own>
void Scoop(Driver& driver) {
    // The hands are the same whichever seat is the player's, so Scoop<0> and Scoop<3> show one
    // result from two sides.
    Seated<4, own>(driver);
    Compared all;
    Revealed(driver, all);
    Compare(driver, all, 3);
    Rest(driver, 5);
    Tell(all.showdown.Scoops());
}

template <int own>
void Total(Driver& driver) {
    Seated<4, own>(driver);
    Compared all;
    Revealed(driver, all);
    Compare(driver, all, 3);
    // The scoops need time on the screen before the total replaces them. Total repeats Scoop up to
    // that point and then adds the result.
    Rest(driver, 5);
    Tell(all.showdown.Scoops());
    Rest(driver, 5);
    Tell(all.showdown.Result());
}

void Watching(Driver& driver) {
    Seated(driver);
    R_36_GAMESTATE state{.nSTEP = IS_MAKE_WAIT, .nTIME = 20'000};
    // The player in seat 0 only watches and is left out. Seat 2 has finished arranging, and each
    // of the three gets kSlots cards without values, so nothing is given away.
    for (int serial = 1; serial < 4; ++serial)
        state.lUSERSTATE.push_back({.stUSER = {serial, ""}, .nSET = serial == 2, .lCARDS = List<st36_BCARD>(kSlots)});
    Tell(state);
}

// The player came in during the showdown of three others.
void WatchingScoop(Driver& driver) {
    Seated(driver);
    std::vector<SusunHand::Cards> hands;
    std::vector<SusunShowdown::Player> players;
    R_36_GAMESTATE state{.nSTEP = IS_RESULT_3};
    for (int serial = 1; serial < 4; ++serial) {
        // The hands and the players are filled in the same order, so index 0 of both belongs to
        // seat 1. The table is given the cards just stored, which keeps what it shows in step with
        // what is scored.
        hands.push_back(Deck(kHands[serial]));
        players.push_back({{serial, kNames[serial]}, MoneyOf(serial).stHAVEMONEY});
        state.lUSERSTATE.push_back({.stUSER = {serial, ""}, .lCARDS = BoardCards(hands.back())});
    }
    Tell(state);
    const SusunHand hand(hands);
    SusunShowdown showdown(hand, players, 10'000);
    // The table was told that the third line is already on show, so these lines are worked out but
    // not sent. The showdown still has to go through them before it can give the scoops.
    for (int part = 1; part <= kLines; ++part) showdown.Line(part);
    Tell(showdown.Scoops());
}

template <int round = 2>
void Tournament(Driver& driver) {
    Seated(driver);
    // Round 2 is the default, and TournamentWaits passes 0 for the time before the first round.
    Tell(R_DMROOMINFO<36>{.nROUNDNUM = round, .stANTE = 50'000, .stSTARTBUYIN = 1'000'000});
}

// Before the first round, the other players are hidden.
void TournamentWaits(Driver& driver) {
    Tournament<0>(driver);
    R_36_CHAIRSTATE hidden;
    for (int serial = 1; serial < 4; ++serial) {
        auto& chair = hidden.lCHAIRS.emplace_back();
        // The name is sent although the chair is hidden, so the hiding is left to the table.
        chair.stUSER = {serial, kNames[serial]};
        chair.nSTATE = USERSTATE::US_SIT;
        chair.nHIDDEN = 1;
    }
    Tell(hidden);
}

void Rebuy(Driver& driver) {
    Tournament(driver);
    // The table is in round 2, and the offer is for round 3.
    Tell(RebuyOffer<36>());
}

void GivesUp(Driver& driver) {
    Tournament(driver);
    // Seat 1 gives up and its 300,000 is the whole total. The next message follows without a pause
    // and gives seat 2 the turn to decide about buying in again, so both are on view together.
    Tell(R_DMGIVEUPBUYIN<36>{.nSTEP = IS_DM_GIVEUP_ANI, .stTOTALMONEY = 300'000, .lBUYINS = {{1, 1, 300'000}}});
    Tell(R_DMREBUYINTURN<36>{.nSTEP = IS_DM_REBUYIN, .nTURNTIME = 9'000, .lUSERS = {{2, "Citra"}}});
}

void TournamentHand(Driver& driver) {
    Tournament(driver);
    Tell(R_DMROUND<36>{.nSTEP = IS_DM_ROUND_ANI, .nROUNDNUM = 2});
    // Lets the announcement of the round pass before the cards are dealt.
    driver.Run(3);
    Deal();
    driver.Run(3.5);
    Make();
}

void TournamentWon(Driver& driver) {
    Tournament(driver);
    Tell(R_DMWINNER<36>{.nSTEP = IS_DM_RESULT_WINNER_ANI,
                        .lWINNERS = {{.stUSER = {1, "Budi"}, .stTOTALWINMONEY = 12'000'000}},
                        .nANITIME = 8'000});
}

void Jackpot(Driver& driver) {
    Lines<1>(driver);
    Tell(R_JACKPOTOPEN<36>{.stMONEY = 5'000'000, .nTO_POS = 1, .lANITIME = {{EM_TIME::JACKPOTOPEN_TIME, 0}}});
}

// Plays a hand on the practice server, up to the second line of its showdown.
void Road(Driver& driver) {
    SignIn(driver, "Lobby", "36");
    driver.Wait("OnRoomList", 20);
    driver.Run(5);  // until the list of channels has closed
    driver.Tap("OnEntyBtnLevel#1");
    // The limit is far higher than for the other buttons, because a hand must first begin and be
    // dealt by the server.
    driver.Wait("m_btnChangeLine", 600);
    CardManager_05& cards = *CardManager_05::Instance;
    const auto wanted = Arrange(cards.Own());
    // Sorts by exchanging two cards at a time: it finds the card that belongs in this slot and
    // swaps it with the one lying there. Slots already passed stay right, so kSlots - 1 exchanges
    // are enough at most.
    for (int slot = 0; slot < kSlots; ++slot) {
        // Reads the cards again for each slot, because an exchange moves two of them and older
        // positions would be out of date.
        const auto own = cards.Own();
        const auto from = std::ranges::find(own, wanted[slot]) - own.begin();
        if (from == slot) continue;
        // Indices start at 0 but the names of the cards at 1: if the card for slot 0 lies at index
        // 4, the taps are on Card5 and Card1.
        driver.Tap("Card" + std::to_string(from + 1));
        driver.Tap("Card" + std::to_string(slot + 1));
        driver.Run(0.3);
    }
    // Hands the cards in and then looks at the step every 0.2 until the second line is shown. Only
    // that exact step ends the loop, so it has to last longer than one such pause.
    driver.Tap("m_objXepButton");
    while (Susun().gStep != IS_RESULT_2) driver.Run(0.2);
}

void SoundWindow(Driver& driver) {
    Seated(driver);
    driver.Tap("menuBtn");
    driver.Run(0.5);
    driver.Tap("btnMute");
}

void Menu(Driver& driver) {
    Making(driver);
    driver.Tap("menuBtn");
}

// A tiger that celebrates a special hand, and the chat mark at another player's photo.
void Tiger(Driver& driver) {
    Seated(driver);
    // Seat 1 is used because the mark belongs at another player's photo, and the tiger itself
    // needs no hand to have been played.
    Player_05::players[1]->ChatMarkOn();
    ADD(MaubinhAnimaition_05, World::Find("UI Root"))->MyMaubinhAni();
}

const Looks susun{
    {"susun_seated", Seated<4>, 1},
    {"susun_deal", Dealing, 0.7},
    {"susun_make", Making<4>, 1, true},
    {"susun_make_2", Making<2>, 1},
    {"susun_make_3", Making<3>, 1},
    {"susun_dragon", Dragon, 3},
    {"susun_back", Lines<1>, 1.2},
    {"susun_back_later", Lines<1>, 2.6},
    {"susun_back_2", Lines<1, 2>, 2},
    {"susun_middle", Lines<2>, 2.4},
    {"susun_front", Lines<3>, 2.4, true},
    {"susun_foul", Foul, 2},
    {"susun_special", Special<0>, 2.5},
    {"susun_special_tiger", Tiger, 1.5},
    {"susun_special_crown",
     [](Driver& driver) {
         Tiger(driver);
         driver.Run(2.7);
         // The animation must still exist after the 2.7, since it is looked up in the scene and
         // used without a check.
         World::First<MaubinhAnimaition_05>()->MaubinhStop();
     },
     0.1},
    {"susun_special_fades",
     [](Driver& driver) {
         Special<0>(driver);
         driver.Run(2.5);
         for (const auto& player : Player_05::players) player->MaubinEffAplahClear();
     },
     0.15},
    {"susun_special_paid", Special<0>, 6.6},
    {"susun_special_back", Special<1>, 2},
    {"susun_scoop", Scoop<0>, 1.5},
    {"susun_scooped", Scoop<3>, 1.5},
    {"susun_total", Total<0>, 0.6},
    {"susun_winner", Total<0>, 2.2, true},
    {"susun_winner_other", Total<1>, 2.2},
    {"susun_menu", Menu, 0.6},
    {"susun_emoticons",
     [](Driver& driver) {
         Seated(driver);
         driver.Tap("emoticonBtn");
     },
     0.8},
    {"susun_road", Road, 2.5},
    {"susun_sound", SoundWindow, 0.5},
    {"susun_tournament_wait",
     [](Driver& driver) {
         TournamentWaits(driver);
         Tell(R_DMREADY<36>{
             .szMSG = Said("The last players are taking their seats."), .nCURUSERCNT = 3, .nSTARTUSERCNT = 4});
     },
     1.5},
    {"susun_tournament_count",
     [](Driver& driver) {
         TournamentWaits(driver);
         Tell(R_DMREADY<36>{.nISSHOW = 1, .nREMAINSEC = 15'000});
     },
     1.5},
    {"susun_tournament_round",
     [](Driver& driver) {
         Tournament(driver);
         Tell(R_DMROUND<36>{.nSTEP = IS_DM_ROUND_ANI, .nROUNDNUM = 2});
     },
     1},
    {"susun_tournament_rebuy", Rebuy, 1},
    {"susun_tournament_hand", TournamentHand, 1},
    {"susun_tournament_gives", GivesUp, 1},
    // The round's name fits between what the upper opponent has won and the open menu.
    {"susun_tournament_showdown",
     [](Driver& driver) {
         Lines<1>(driver);
         // Lines sets up an ordinary table, so the round is announced afterwards, with the
         // showdown already on view.
         Tell(R_DMROOMINFO<36>{.nROUNDNUM = 2, .stANTE = 100'000});
         driver.Tap("menuBtn");
     },
     1},
    {"susun_tournament_winner", TournamentWon, 3},
    {"susun_jackpot", Jackpot, 1.1},
    {"susun_watching", Watching, 1},
    {"susun_watching_scoop", WatchingScoop, 2}};

}  // namespace

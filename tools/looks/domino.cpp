/*
 * Brings the domino table into the states that its pictures show. `Sit` opens a room and loads the
 * scene, `Resume` plays a hand ahead in the dealer's model and then shows it, and the other
 * functions go on from there with messages sent by `Tell`. The model and the table are separate: a
 * change to `dealer.hand` reaches the table only when the dealer sends it. The list `domino` pairs
 * the name of each picture with the function that sets its scene.
 */
#include "games/domino/ui/hud.h"
#include "tests/games/domino/domino_stage.h"
#include "tools/looks/looks.h"
#include "tools/looks/rebuy_offer.h"

// Pictures of the domino table.
namespace {

using enum emRULE_37;

// The scene runs for a moment before the players are seated, so that there is a table to take the
// messages. The second wait lets the seating finish before a caller goes on.
DominoDealer Sit(Driver& driver, int players, emRULE_37 rule, unsigned seed = 7) {
    DominoDealer dealer(players, rule, seed);
    dealer.OpenRoom();
    World::Load("Game37");
    driver.Run(0.2);
    dealer.Sit();
    driver.Run(0.8);
    return dealer;
}

// Plays up to `plays` turns in the model without showing them, then tells the table the state in
// one go. A hand that ends sooner stops the loop, so a large count such as 100 is used for a
// finished hand. `seed` decides the deal and with it how the hand runs.
DominoDealer Resume(Driver& driver, int players, emRULE_37 rule, int plays, unsigned seed = 7) {
    DominoDealer dealer = Sit(driver, players, rule, seed);
    for (int turn = 0; turn < plays && !dealer.hand.IsOver(); ++turn) {
        // Drawing comes first, so that `Pick` can also choose from the drawn bones. If it still
        // finds none to lay, the turn is passed.
        dealer.hand.Draw();
        const auto play = dealer.hand.Pick();
        // `Pass` returns nothing, so the result of `Lay` is cast away to give both branches the
        // same type.
        play ? void(dealer.hand.Lay(*play)) : dealer.hand.Pass();
    }
    dealer.Resume();
    driver.Run(0.2);
    return dealer;
}

void Choice(Driver& driver) {
    const DominoDealer dealer = Sit(driver, 4, DRAW);
    dealer.Choose(7);
    driver.Run(0.5);
    dealer.Pick(0, 2, {3, 4, 19});
    dealer.Pick(1, 5, {6, 6, 27});
}

// Goes on from the picks in `Choice` and names serial 1 as the one chosen.
void ChoiceResult(Driver& driver) {
    Choice(driver);
    Tell(R_37_CHOICERESULT{.nSTEP = 12, .lANITIME = DominoDealer::Pace(), .stSUN = {1, "Budi"}});
}

void Turn(Driver& driver) { Resume(driver, 2, DRAW, 6).Turn(); }

// Gives the player whose turn it is all bones of the boneyard.
void DrawAll(Driver& driver, int plays) {
    DominoDealer dealer = Resume(driver, 2, DRAW, plays);
    // This changes the model alone; the second `Resume` brings the bones to the table. With two
    // players one more turn hands the move to the other side, which is why the list uses this
    // function with both 3 and 4 plays.
    dealer.hand.Draw(true);
    dealer.Resume();
    dealer.Turn();
}

void LastBones(Driver& driver) {
    DominoDealer dealer = Resume(driver, 4, DRAW, 12);
    // The hands are emptied and shown empty first, so that the bone from the messages below is the
    // only one each seat holds. All four get the same bone, which a real deal would not give.
    for (auto& bones : dealer.hand.hands) bones.clear();
    dealer.Resume();
    for (int seat = 0; seat < 4; ++seat) Tell(R_37_GETBONEFROMDECK{.stUSER = dealer.User(seat), .lBONES = {{1, 2, 8}}});
}

// Puts the jackpot at a seat, during a turn.
void JackpotAt(Driver& driver, int seat) {
    const DominoDealer dealer = Resume(driver, 4, DRAW_MISSION, 9);
    dealer.Turn();
    // The message names its target by serial, so the seat is turned into one through the dealer.
    Tell(R_37_JACKPOTPOS{
        .lANITIME = {{EM_TIME_37::JACKPOTMOVE_TIME, 300}}, .nTO_POS = dealer.User(seat).nSERIAL, .stMONEY = 510'000});
}

// Pays a hand that was played to its end. The rule follows from `multi`: 1 plays DRAW, while 3
// plays DRAW_MISSION, whose missions go with a multiplied win.
void Result(Driver& driver, int multi) {
    DominoDealer dealer = Resume(driver, 4, multi > 1 ? DRAW_MISSION : DRAW, 100);
    dealer.End();
    // Gives the end of the hand time to be shown before the money moves.
    driver.Run(4);
    dealer.Pay(multi);
}

void Penalty(Driver& driver) {
    const DominoDealer dealer = Resume(driver, 3, BLOCK_PANALTY, 7);
    Tell(R_37_BONEPASS{.lANITIME = DominoDealer::Pace(), .stUSER = dealer.User(1)});
    // Seat 1 passed and loses the 100'000 that seat 0 gets, so the two amounts have to match. The
    // last bone is read with `back`, which needs a chain with at least one bone; the turns played
    // before provide it.
    Tell(R_37_PASSPANALTY{.stGET = dealer.User(0),
                          .stLOST = dealer.User(1),
                          .stGET_PENALTY = 100'000,
                          .stLOSE_PENALTY = 100'000,
                          .nMULTI = 2,
                          .stLAST_BONE = dealer.hand.chain.lREG_BONES.back(),
                          .lANITIME = {{26, 300}, {27, 900}, {28, 800}}});
}

// Seats a table of four in a tournament and hides the chair of seat 3, though it is taken. Three
// players are left to see, which fits the 3 of 4 told in "domino_tournament_wait".
void Tournament(Driver& driver) {
    const DominoDealer dealer = Sit(driver, 4, DRAW);
    Tell(R_DMROOMINFO<37>{.nROUNDNUM = 2, .stANTE = 50'000, .stSTARTBUYIN = 1'000'000});
    R_37_CHAIRSTATE hidden;
    auto& chair = hidden.lCHAIRS.emplace_back();
    chair.stUSER = dealer.User(3);
    chair.nSTATE = USERSTATE::US_SIT;
    chair.nHIDDEN = 1;
    Tell(hidden);
}

// Each scene begins with its own `Sit`, called directly or through another function, so none needs
// an earlier entry to have run.
const Looks domino{
    {"domino_choice", Choice, 0.5},
    {"domino_choice_result", ChoiceResult, 0.75},
    {"domino_deal", [](Driver& driver) { Sit(driver, 4, DRAW).Deal(); }, 3.4},
    {"domino_dealt", [](Driver& driver) { Sit(driver, 3, DRAW).Deal(); }, 12},
    {"domino_turn", Turn, 1.5, true},
    {"domino_picked",
     [](Driver& driver) {
         Turn(driver);
         driver.Run(0.5);
         // The driver taps by name, so the name is read from the third bone of the own hand when
         // the scene runs.
         driver.Tap(CardManager_37::Instance->hands[0][2]->touch->object->name);
     },
     0.5},
    {"domino_own_points",
     [](Driver& driver) {
         Resume(driver, 2, DRAW, 3);
         // Called directly on the manager, as no message is sent for it here.
         UIManager_37::Instance->MyBoneCountSet();
     },
     0.5},
    {"domino_box",
     [](Driver& driver) {
         Sit(driver, 4, DRAW);
         // The manager runs the opening itself, so the box is seen without a deal behind it.
         CardManager_37::Instance->Start(CardManager_37::Instance->BoneBoxOpen());
     },
     0.5},
    {"domino_die",
     [](Driver& driver) {
         Sit(driver, 4, DRAW_MISSION);
         Tell(R_37_SETMISSION{.nSTEP = 18, .lANITIME = {{12, 900}, {13, 900}, {14, 900}}, .nMISSION_NUMBER = 3});
     },
     0.75},
    {"domino_mission", [](Driver& driver) { Resume(driver, 4, DRAW_MISSION, 9).Turn(); }, 1.5},
    {"domino_full_board", [](Driver& driver) { Resume(driver, 4, DRAW, 60, 21); }, 0.5, true},
    {"domino_pass_penalty", Penalty, 1.7},
    {"domino_many_bones", [](Driver& driver) { DrawAll(driver, 3); }, 1},
    {"domino_many_own_bones", [](Driver& driver) { DrawAll(driver, 4); }, 1},
    {"domino_last_bone", LastBones, 1.2},
    {"domino_open_hands", [](Driver& driver) { Resume(driver, 4, DRAW, 100).End(); }, 4},
    {"domino_result", [](Driver& driver) { Result(driver, 1); }, 1.8},
    {"domino_result_mission", [](Driver& driver) { Result(driver, 3); }, 2.1},
    {"domino_winner", [](Driver& driver) { Resume(driver, 4, DRAW, 100).End(); }, 1},
    {"domino_blocked", [](Driver& driver) { Resume(driver, 2, BLOCK, 100, 4).End(); }, 1},
    {"domino_blocked_other", [](Driver& driver) { Resume(driver, 4, BLOCK, 100, 23).End(); }, 1},
    {"domino_winner_own",
     [](Driver& driver) {
         DominoDealer dealer = Resume(driver, 2, DRAW, 100);
         // Whoever won the hand that was played, the emptied hand makes seat 0 the one who laid
         // all bones. It must be sent again before the winner is told.
         dealer.hand.hands[0].clear();
         dealer.Resume();
         driver.Run(0.2);
         Tell(R_37_SHOWWINNER{.lANITIME = DominoDealer::Pace(), .stWINNER = dealer.User(0), .nISALLREG = 1});
         // The changes balance: seat 0 gains the 200'000 that seat 1 loses. Each entry also
         // carries the new balance next to the change.
         Tell(R_37_RESULT{.nSTEP = 35,
                          .lANITIME = DominoDealer::Pace(),
                          .lUSER = {{dealer.User(0), {1'434'500, 200'000}, 200'000},
                                    {dealer.User(1), {2'269'000, -200'000}, -200'000}}});
     },
     1.2},
    {"domino_tournament_wait",
     [](Driver& driver) {
         Tournament(driver);
         Tell(R_DMREADY<37>{
             .szMSG = Said("The last players are taking their seats."), .nCURUSERCNT = 3, .nSTARTUSERCNT = 4});
     },
     1.5},
    {"domino_tournament_count",
     [](Driver& driver) {
         Tournament(driver);
         Tell(R_DMREADY<37>{.nISSHOW = 1, .nREMAINSEC = 15'000});
     },
     1.5},
    {"domino_tournament_round",
     [](Driver& driver) {
         Tournament(driver);
         Tell(R_DMROUND<37>{.nSTEP = 3, .nROUNDNUM = 2});
     },
     1},
    {"domino_tournament_rebuy",
     [](Driver& driver) {
         Tournament(driver);
         Tell(RebuyOffer<37>());
     },
     1},
    {"domino_tournament_gives",
     [](Driver& driver) {
         Tournament(driver);
         Tell(R_DMROUND<37>{.nSTEP = 3, .nROUNDNUM = 2});
         // The announcement of the round gets three seconds before the messages about buy-ins
         // follow.
         driver.Run(3);
         Tell(R_DMGIVEUPBUYIN<37>{.stTOTALMONEY = 300'000, .lBUYINS = {{1, 1, 300'000}}});
         Tell(R_DMREBUYINTURN<37>{.nSTEP = 41, .nTURNTIME = 9'000, .lUSERS = {{2, "Citra"}}});
     },
     1},
    {"domino_tournament_winner",
     [](Driver& driver) {
         Tournament(driver);
         Tell(R_DMWINNER<37>{
             .nSTEP = 48, .lWINNERS = {{.stUSER = {1, "Budi"}, .stTOTALWINMONEY = 12'000'000}}, .nANITIME = 8'000});
     },
     3},
    {"domino_jackpot_own", [](Driver& driver) { JackpotAt(driver, 0); }, 3},
    {"domino_jackpot_turn", [](Driver& driver) { JackpotAt(driver, 1); }, 3},
    {"domino_jackpot_won",
     [](Driver& driver) {
         Result(driver, 1);
         // The ordinary result is paid out first; the jackpot comes on top of it four seconds
         // later.
         driver.Run(4);
         Tell(R_37_RESULTJACKPOT{.nISJACKPOT = 1,
                                 .lANITIME = {{EM_TIME_37::JACKPOT_ANI, 5000},
                                              {EM_TIME_37::JACKPOT_GOLDBAR_ANI, 600},
                                              {EM_TIME_37::JACKPOT_ROLLTIME, 600}},
                                 .nTO_POS = 1,
                                 .stJACKPOTMONEY = 510'000,
                                 .stRESULTTOTAL = 660'000,
                                 .stHAVEMONEY = {3'000'000, 510'000}});
     },
     2.5},
    {"domino_menu",
     [](Driver& driver) {
         Turn(driver);
         driver.Run(0.5);
         driver.Tap("menuBtn");
     },
     0.6},
    {"domino_sound",
     [](Driver& driver) {
         Turn(driver);
         driver.Run(0.5);
         driver.Tap("menuBtn");
         driver.Run(0.5);
         // The button belongs to the menu, so the menu is opened first and gets half a second to
         // appear.
         driver.Tap("btnMute");
     },
     0.8},
};

}  // namespace

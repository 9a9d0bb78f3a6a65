/*
 * Stages a two-player card table by sending the client the messages that a server would send, and
 * stops each set-up in the state that its picture shows. The set-ups build on each other: Sit
 * opens the table, Dealt adds the cards and the first step of play, and the others start from one
 * of these two or from a set-up built on them, except Deck, which makes its own layers. A few call
 * widgets directly instead of sending messages. Order and pauses matter throughout, because a
 * message or call can only act on what the earlier ones have put on the table.
 */
#include "core/text/language.h"
#include "engine/scene/world.h"
#include "games/climbing/seats/choice_sun.h"
#include "games/climbing/shows/result_penalty.h"
#include "games/tienlen_solo/flow/game_main.h"
#include "games/tienlen_solo/shows/penalty_bomb.h"
#include "games/tienlen_solo/shows/test_table.h"
#include "tests/games/zivized/zivized_stage.h"
#include "tools/looks/looks.h"

// The Tien Len table for two. Its own texts are Vietnamese in the pictures that end in _en, and Korean in those that
// end in _id.
namespace {

using enum GAME_STEP_ZIVIZED;
using enum PT_ZIVIZED;
using enum PENALTY_TYPE_ZIVIZED;

// Thirteen cards, rank first and suit second. Dealt passes them to Server::Deal, and Open shows
// the same thirteen as the loser's cards, whichever seat lost.
constexpr const char* kHand = "3S 4C 5S 6C 7D 9C 9D JS QC KD AS 2C 2H";

// Runs the client, with pings that keep its connection alive.
void Run(Driver& driver, double seconds) {
    // Cuts the time into slices of at most three seconds with a ping before each one: 5 seconds
    // become 3 and 2. Zero or less sends no ping and runs nothing.
    for (; seconds > 0; seconds -= 3) {
        Server::Tell<R_PING>([](auto&) {});
        // The literal is a double because std::min needs two arguments of the same type.
        driver.Run(std::min(seconds, 3.));
    }
}

void Sit(Driver& driver) {
    Server::OpenSolo(World::Find("UI Root"));
    // The new table goes through two frames before the first message about its seats.
    driver.Frames(2);
    Server::Sit();
    Run(driver, 2);
}

void ShowGuide(Driver& driver) {
    Sit(driver);
    // The address of the guide comes with the help button. ByLanguage picks VN or KOR, so the path
    // ends in GUIDE_SOLO_VN.png or GUIDE_SOLO_KOR.png. The message goes out before the panel
    // opens, which then has a picture to ask for.
    Server::Tell<R_BUTTONSET>([](auto& buttons) {
        const char* language = ByLanguage({"VN", "KOR"});
        buttons.lBTNS = {{.nINDEX = static_cast<int>(BTN_IDX_01::BTN_HELP),
                          .nSTATE = static_cast<int>(BTN_STATE::BTN_ENABLE),
                          .szMSG = Practice().WebAddress(fmt::format("/rules/GUIDE_SOLO_{}.png", language))}};
    });
    GuidePanel::Instance->EnableWindow(true);
    Run(driver, 2);
}

void LayRow(Driver& driver) {
    Sit(driver);
    Server::Tell<zivized::R_CHOICE_SUN>([](auto& choice) {
        choice.nSTEP = static_cast<int>(IS_CHOICE_CARD);
        choice.lANITIME = {{0, 500}, {1, 200}};
        // The row has five entries but no faces, since resize only adds default ones. Choose names
        // two of them later through R_CHOICE_CARD.
        choice.lCARDS.resize(5);
    });
    // Comes after the message that describes the row, so the row is known when the choosing step
    // begins.
    Server::Tell<R_GAMESTEP>([](auto& step) {
        step.nSTEP = static_cast<int>(IS_CHOICE_CARD);
        step.nSTEPTIME = 7500;
    });
    Run(driver, 1.5);
}

void Choose(Driver& driver) {
    LayRow(driver);
    const std::string cards[] = {"2H", "AS"};
    for (int serial = 0; serial < 2; ++serial) {
        Server::Tell<zivized::R_CHOICE_CARD>([&](auto& pick) {
            pick.stUSER.nSERIAL = serial;
            // Serial 0 chooses 1 and serial 1 chooses 1 + 2 = 3, so the two never pick the same
            // card.
            pick.nCHOICE = 1 + serial * 2;
            // Wire makes a list even of a single card, so front takes its one entry.
            pick.stCARD = Server::Wire(cards[serial]).front();
        });
        Run(driver, 1);
    }
}

void Dealt(Driver& driver) {
    Sit(driver);
    Server::Deal(kHand);
    // Gives the dealing animation time to play out before the step changes. The set-ups that start
    // from here count on cards that already lie in the hands.
    Run(driver, 5);
    Server::Step(IS_FIRST_REG);
    Run(driver, 0.5);
}

void OwnTurn(Driver& driver) {
    Dealt(driver);
    Server::Turn(0);
    Run(driver, 0.5);
    // The callback fills nothing in, unlike the one in ShowGuide, which brings a button of its
    // own.
    Server::Tell<R_BUTTONSET>([](auto&) {});
}

void Mission(Driver& driver) {
    Dealt(driver);
    Server::Tell<zivized::R_SETMISSION>([](auto& mission) {
        mission.nSTEP = static_cast<int>(IS_MISSION_START);
        mission.nMISSION_TYPE = 5;
    });
    Run(driver, 2);
    // Names the same mission, 5, as the message that started it. The sender 255 matches neither
    // seat, since the serials here are 0 and 1, while the receiver is the opponent.
    Server::Tell<zivized::R_MISSIONSTATE>([](auto& state) {
        state.nMISSION = 5;
        state.stFROM.nSERIAL = 255;
        state.stTO.nSERIAL = 1;
        state.lANITIME = {{0, 800}};
    });
}

void Trick(Driver& driver) {
    Dealt(driver);
    // The first five cards of kHand, so the player does hold what is played here.
    Server::Play(0, "3S 4C 5S 6C 7D", PT_STRAIGHT);
    Server::Turn(1);
    Run(driver, 2);
    Server::Play(1, "5H 6H 7C 8C 9H", PT_STRAIGHT);
    Server::Turn(0);
    Run(driver, 2);
    // After the pass the turn goes back to serial 1, whose straight from 5 to 9 lies on top of the
    // one from 3 to 7.
    Server::Pass(0);
    Server::Turn(1);
}

// Plays a straight flush, whose cards glow on for a second.
void Highest(Driver& driver) {
    Dealt(driver);
    Server::Play(1, "5H 6H 7H 8H 9H", PT_NORMAL_SF);
}

void Special(Driver& driver) {
    Dealt(driver);
    // Both seats register the same cards, one of each rank from 3 up to 2, which makes the
    // straight of thirteen. One deck could not deal this twice, but the message carries its own
    // cards and does not depend on kHand.
    Server::Tell<zivized::R_SP_REG>([](auto& reg) {
        reg.lANITIME = {{0, 300}, {1, 300}, {2, 250}, {3, 150}, {4, 50}};
        for (const int serial : {0, 1})
            reg.lREGUSER.push_back({.stUSER = {serial, ""},
                                    .lCARDS = Server::Wire("3S 4S 5C 6C 7S 8S 9S 10C JC QS KS AC 2S"),
                                    .nPATTERN = static_cast<int>(PT_STRAIGHT13)});
    });
    Run(driver, 2.5);
}

// Opens the loser's cards. `loser` is 0 for the player and 1 for the opponent.
void Open(Driver& driver, int loser) {
    Dealt(driver);
    // This has to be a reference, so that the loop empties the winner's real hand and not a copy.
    // Each card is parked before pop_back, while the list can still reach it.
    CardRefs& winner = CardPlayer::BySerial(1 - loser)->Hand().lHand;
    for (; !winner.empty(); winner.pop_back()) winner.back()->Park();
    Server::Play(1 - loser, "KS", PT_SINGLE);
    Run(driver, 2);
    Server::Tell<zivized::R_CARDOPEN>([=](auto& open) {
        open.nSTEP = static_cast<int>(IS_OPEN);
        for (int serial = 0; serial < 2; ++serial) {
            auto& user = open.lUSER.emplace_back();
            user.stUSER.nSERIAL = serial;
            user.lANITIME = {{0, 200}, {1, 2000}, {2, 500}};
            // The winner's entry has a multiplier but no cards, so only the loser's hand is
            // opened. The `continue` skips the part below, which belongs to the loser.
            if (serial != loser) {
                user.lPENALTY = {{.nTYPE = static_cast<int>(MISSION_SUCCESS), .nMULT = 2}};
                continue;
            }
            user.lCARDS = Server::Wire(kHand);
            user.lPENALTY = {{.nTYPE = static_cast<int>(PENALTY_NOREG), .nMULT = 2},
                             {.nTYPE = static_cast<int>(PENALTY_NO2_C), .nMULT = 2},
                             {.nTYPE = static_cast<int>(PENALTY_NO2_H), .nMULT = 3}};
        }
    });
}

void Result(Driver& driver) {
    Open(driver, 1);
    // Lets the opening and its penalties play out before the result arrives. Run keeps the pings
    // going during this long wait.
    Run(driver, 14);
    Server::Tell<zivized::R_RESULT>([](auto& result) {
        result.lANITIME = {{0, 1000}, {1, 2000}, {2, 1000}};
        for (const int serial : {0, 1}) {
            // What one wins the other loses. Serial 0 ends with 250,000 + 120,000 = 370,000, and
            // serial 1 with 500,000 - 120,000 = 380,000.
            const int won = serial ? -120'000 : 120'000;
            result.lUSER.push_back({.stUSER = {serial, ""},
                                    .nRANK = serial + 1,
                                    .stHAVEMONEY = {250'000 * (serial + 1) + won, won},
                                    .stRESULTMONEY = won});
        }
    });
}

// The player comes back when the hand is over.
void BackAtTheEnd(Driver& driver, int loser) {
    Sit(driver);
    // No deal and no play come before this, so the one message has to bring the whole state: the
    // step, who is playing, and the cards that are left.
    Server::Tell<zivized::R_GAMESTATE>([=](auto& state) {
        state.nSTEP = static_cast<int>(IS_RESULT);
        state.stMISSIONPOS.nSERIAL = 255;
        for (const int serial : {0, 1})
            state.lUSERSTATE.push_back({.stUSER = {serial, ""}, .nISPLAYER = static_cast<int>(USERSTATE_01::US_PLAY)});
        // The entries were added in the order of their serials, so `loser` is also the index. The
        // winner's list stays empty.
        state.lUSERSTATE[loser].lCARDS = Server::Wire("3S 4C 5S JS 2C 2H");
    });
}

// The bomb of a penalty moves from the opponent to the player.
void Bomb(Driver& driver) {
    Dealt(driver);
    PENALTY_02* bomb = ADD(PENALTY_02, World::Find("UI Root"));
    bomb->setPenalty(0, 2, 0);
    Run(driver, 1.5);
    // The first two arguments are swapped against the call above, which turns the direction round.
    // The pause between the calls lets the first one show.
    bomb->setPenalty(2, 0, 0);
    bomb->SetMulti(12, 1, 0.5f);
}

void Bang(Driver& driver) {
    Bomb(driver);
    Run(driver, 2);
    // Instance is the bomb that Bomb has added, so Bomb has to run first. The two amounts are the
    // sides of one payment and add up to zero.
    PENALTY_02::Instance->EndBomb(120'000, -120'000);
}

// Opens and counts only the player's cards.
void OpenAlone(Driver& driver) {
    Dealt(driver);
    // Goes straight to the object that ends a hand. An R_CARDOPEN message, as in Open, would bring
    // entries for both seats.
    auto* end = World::First<HandEnd_02>();
    end->cardOpen(0);
    end->delaySound(1, false, 13);
}

// Shows a notice, a question, and the stars on the ante.
void Ask(Driver& driver) {
    Sit(driver);
    UIManager_02::Instance->GameWaitMsgOnOff(true);
    UIManager_02::Instance->FoldStandUpMsgOnoff(true);
    World::First<GameMain_02>()->AntiEffOn();
}

// The three of spades was kept, and the money goes to the opponent.
void Last3Spade(Driver& driver) {
    Dealt(driver);
    ResultPenalty& board = *ResultPenalty::Instance;
    // The board is started before it is filled. No frame passes between these calls, so they all
    // begin together. The three of spades is the first card of kHand, which Dealt has given out.
    board.StartResultPenalty();
    board.SetPenaltyNum(9);
    board.ResultNumSet(120'000, 0, 0.1f);
    board.SetLast3Spade(0, {"Last3Spade", 1});
    board.SetResultMove(2, 1.2f);
}

void Deck(Driver& driver) {
    // Puts each widget on a panel of its own, so that the depths 1 and 2 order the two and not the
    // sequence in which they are made.
    const auto layer = [](int depth) {
        Object* made = Object::Make("layer", World::Find("UI Root"));
        made->Add<Panel>()->SetDepth(depth);
        return made;
    };
    ADD(TestGameMain_02, layer(1))->CardStatus(false);
    ADD(SpecialWin, layer(2))->_setSpecialWin(1);
    driver.Run(0.1);
}

// The lambdas wrap functions with a second parameter, so that each entry can be called with the
// driver alone. Open with 1 shows the opponent's cards and with 0 the player's.
const Looks solo{{"solo_guide", ShowGuide},
                 {"solo_lead", LayRow},
                 {"solo_choice", Choose, 0.5},
                 {"solo_turn", OwnTurn, 1, true},
                 {"solo_mission", Mission, 0.5},
                 {"solo_trick", Trick, 1},
                 {"solo_highest", Highest, 0.8},
                 {"solo_special", Special, 3},
                 {"solo_open", [](Driver& driver) { Open(driver, 1); }, 6.5},
                 {"solo_open_own", [](Driver& driver) { Open(driver, 0); }, 8.5},
                 {"solo_result", Result, 2.2},
                 {"solo_back", [](Driver& driver) { BackAtTheEnd(driver, 0); }, 1},
                 {"solo_back_other", [](Driver& driver) { BackAtTheEnd(driver, 1); }, 1},
                 {"solo_bomb", Bomb, 0.7},
                 {"solo_bang", Bang, 1},
                 {"solo_alone", OpenAlone, 5},
                 {"solo_asks", Ask, 0.5},
                 {"solo_3spade", Last3Spade, 1.62},
                 {"solo_deck", Deck, 0.1}};

}  // namespace

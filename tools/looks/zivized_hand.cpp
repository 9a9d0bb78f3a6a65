/*
 * Plays hands through the messages of a test server. Sit opens the table for a game code, Dealt
 * adds the cards and the first step, and the set-ups after it play tricks, register a special hand
 * or open the cards. Pauses let one play finish before the next, and the last message is left to
 * run for the picture.
 */
#include "engine/scene/world.h"
#include "tests/games/zivized/zivized_stage.h"
#include "tools/looks/looks.h"

// Pictures of a hand of Zivized.
namespace {

using enum GAME_STEP_ZIVIZED;
using enum PT_ZIVIZED;

void Sit(Driver& driver, const char* gameCode) {
    Server::Open(World::Find("UI Root"), gameCode);
    driver.Frames(2);
    Server::Sit();
    driver.Run(2);
}

void Dealt(Driver& driver, const char* gameCode) {
    Sit(driver, gameCode);
    // The set-ups below play serial 0's cards out of this hand, so a change here has to keep 3D
    // 3H, 4S and the diamonds from 5 to 9.
    Server::Deal("3D 3H 4S 5D 6D 7D 8D 9D JH JS KC 1D 2S");
    driver.Run(5);
    Server::Step(IS_FIRST_REG);
    driver.Run(0.5);
}

void Dealing(Driver& driver) {
    Sit(driver, "41");
    Server::Deal("3D 3H 4S 5D 6D 7D 8D 9D JH JS KC 1D 2S");
}

void OwnTurn(Driver& driver) {
    Dealt(driver, "41");
    Server::Turn(0);
}

void Trick(Driver& driver) {
    Dealt(driver, "41");
    Server::Play(0, "3D 3H", PT_PAIR);
    Server::Turn(1);
    driver.Run(2);
    Server::Play(1, "9H 9S", PT_PAIR);
    Server::Turn(2);
    driver.Run(2);
    Server::Pass(2);
    Server::Turn(3);
}

void TrickOfFive(Driver& driver) {
    Dealt(driver, "41");
    Server::Play(3, "3C 4C 5H 6C 7H", PT_STRAIGHT, true);
    Server::Turn(0);
    driver.Run(2);
    // Five diamonds in a row, which makes a straight flush, laid on the straight of serial 3.
    Server::Play(0, "5D 6D 7D 8D 9D", PT_NORMAL_SF, true);
}

void LastCards(Driver& driver) {
    Dealt(driver, "41");
    // A reference, so that the loop shortens the real hand. It parks cards until two are left, and
    // the pair that follows is then all this seat has.
    CardRefs& hand = Server::Seat(1).Hand().lHand;
    for (; hand.size() > 2; hand.pop_back()) hand.back()->Park();
    Server::Play(1, "9H 9S", PT_PAIR);
}

void Special(Driver& driver) {
    Dealt(driver, "41");
    Server::Tell<zivized::R_SP_REG>([](auto& reg) {
        reg.lANITIME = {{0, 300}, {1, 300}, {2, 250}, {3, 150}, {4, 50}};
        // Two of the other seats register, and the player does not. The cards hold each rank once
        // from 3 to 2, written 1 for the ace.
        for (const int serial : {1, 3})
            reg.lREGUSER.push_back({.stUSER = {serial, ""},
                                    .lCARDS = Server::Wire("3D 4D 5C 6C 7D 8D 9D 10C JC QD KD 1C 2D"),
                                    .nPATTERN = static_cast<int>(PT_STRAIGHT13)});
    });
    driver.Run(2.5);
}

void Open(int winner) {
    Server::Tell<zivized::R_CARDOPEN>([=](auto& open) {
        // One hand for each serial; a duel reads only the first two. They fit the plays in Opened:
        // serial 0 was dealt thirteen and laid 4S and five diamonds, which leaves the seven cards
        // here, and serial 1 laid 10H and shows twelve.
        const char* const hands[] = {"3D 3H JH JS KC 1D 2S", "3S 4C 6S 8C 8H 8S QD QC KH 1H 1C 2H",
                                     "3C 5C 6H 7C 7S 9C 9H 9S 10D 10C 10S JD JC", "4D 4H QH QS KD 1S 2D 2C"};
        open.nSTEP = static_cast<int>(IS_OPEN);
        for (int serial = 0; serial < Server::Players(); ++serial) {
            auto& user = open.lUSER.emplace_back();
            user.stUSER.nSERIAL = serial;
            user.lCARDS = Server::Wire(hands[serial]);
            // Opened passes -1, which equals no serial, so nobody is marked as the winner.
            if (serial == winner) user.lPENALTY = {{.nTYPE = static_cast<int>(PENALTY_TYPE_ZIVIZED::WINNER)}};
        }
        // Only the first entry carries the times, so there has to be at least one player.
        open.lUSER.front().lANITIME = {{0, 200}, {1, 30}, {43, 200}, {59, 500}};
    });
}

void Opened(Driver& driver) {
    Dealt(driver, "41");
    Server::Play(0, "4S", PT_SINGLE);
    driver.Run(2);
    Server::Play(0, "5D 6D 7D 8D 9D", PT_NORMAL_SF);
    Server::Play(1, "10H", PT_SINGLE);
    driver.Run(4);
    Open(-1);
}

void DuelTrick(Driver& driver) {
    Dealt(driver, "40");
    Server::Play(0, "3D 3H", PT_PAIR);
    Server::Turn(1);
    driver.Run(3);
    Server::Play(1, "9H 9S", PT_PAIR);
    Server::Turn(0);
}

void Fan(Driver& driver, int winner) {
    Dealt(driver, "40");
    // The other seat of the duel lays the card. This works for 0 and 1 only.
    Server::Play(1 - winner, "4S", PT_SINGLE);
    driver.Run(2);
    Open(winner);
    driver.Run(0.5);
    Server::Step(IS_OPEN);
}

// The duel's fan appears under two names for each winner, with an earlier and a later moment of
// the same opening: 1.5 and 4 for serial 0, 1.9 and 4.5 for serial 1.
const Looks hand{{"zivized_hand_deal", Dealing, 1.4},
                 {"zivized_hand_turn", OwnTurn, 1, true},
                 {"zivized_hand_trick", Trick, 1},
                 {"zivized_hand_five", TrickOfFive, 1.5},
                 {"zivized_hand_last", LastCards, 0.65},
                 {"zivized_hand_special", Special, 1},
                 {"zivized_hand_open", Opened, 2},
                 {"zivized_duel_trick", DuelTrick, 1.5},
                 {"zivized_duel_fan", [](Driver& driver) { Fan(driver, 0); }, 1.5},
                 {"zivized_duel_fan_open", [](Driver& driver) { Fan(driver, 0); }, 4},
                 {"zivized_duel_own", [](Driver& driver) { Fan(driver, 1); }, 1.9},
                 {"zivized_duel_own_open", [](Driver& driver) { Fan(driver, 1); }, 4.5}};

}  // namespace

/*
 * Turns a DominoHand into the messages a server would send about it, and passes them to the table
 * through Tell. The hand holds the bones, the chain, the deck and the turn, so a test may change
 * `hand` first and the next Deal, Turn, Resume or End reports the change. Play is the one method
 * that alters the hand itself. OpenRoom fills the global room data that the scene needs, so it
 * comes first, then Sit.
 */
#pragma once
#include "games/domino/flow/game_main.h"
#include "games/domino/hand/card_manager.h"
#include "protocol/room/buttons.h"
#include "server/rooms/domino_hand.h"
#include "tests/games/tell.h"

// Sends messages to the open domino table, as a server would.
class DominoDealer {
public:
    // The fixed default seed gives the same bones in each run, so a failing test can be repeated.
    explicit DominoDealer(int players, emRULE_37 rule, unsigned seed = 7)
        : random(seed), hand(players, rule, 0, random) {}

    // Must stay declared before `hand`: members are initialised in this order, and the hand takes
    // the generator in its constructor.
    std::mt19937 random;
    DominoHand hand;

    void OpenRoom() const {
        cGlobalInfos::SetGameCode("37");
        R_37_INTOROOMOK room{.nMAXUSER = Players(), .nSERIAL = 0, .nRULE1 = hand.rule};
        room.stANTE = 10'000;
        cGlobalInfos::SetIntoRoomInfo(room);
    }
    void Sit() const {
        R_37_CHAIRSTATE chairs;
        for (int seat = 0; seat < Players(); ++seat) {
            auto& chair = chairs.lCHAIRS.emplace_back();
            chair.stUSER = User(seat);
            chair.nSEX = seat != 1;
            chair.nSTATE = USERSTATE::US_PLAY;
            chair.stHAVEMONEY.stHAVEMONEY = 1'234'500 * (seat + 1);
        }
        Tell(chairs);
    }
    // With two players the serials are 0 and 2, so Budi is found at players[2]. With three or
    // four, the serial equals the seat. There are four names, so a seat must be below 4.
    stUSER_BASE User(int seat) const {
        return {Players() == 2 ? seat * 2 : seat, std::array{"Ana", "Budi", "Citra", "Dewi"}[seat]};
    }
    int Players() const { return static_cast<int>(hand.hands.size()); }

    // The bones are blank, as nobody may know them before the pick; just their number matters.
    void Choose(size_t bones) const {
        Tell(R_37_CHOICE_SUN{.nSTEP = 8, .lANITIME = Pace(), .lBONES = List<st37_BONE>(bones)});
    }
    void Pick(int seat, int place, st37_BONE bone) const { Tell(R_37_CHOICE_BONE{User(seat), place, bone}); }
    void Deal() const {
        R_37_DIVIDE deal{.nSTEP = 15, .lANITIME = Pace()};
        for (int seat = 0; seat < Players(); ++seat) deal.lUSERS.push_back({User(seat), hand.hands[seat]});
        Tell(deal);
    }
    void Turn() const {
        Tell(R_37_GAMESTEP{.nSTEP = 17});
        Tell(R_37_CURRENTTURN{.nSTEP = 19, .nTIME = 20'000, .lANITIME = Pace(), .stUSER = User(hand.turn)});
    }
    // Lets the player whose turn it is lay a bone, after drawing if necessary. Returns false if the player passes.
    bool Play() {
        // Kept now because Pass and Lay may move the turn on before the message is built.
        const int seat = hand.turn;
        // The draw has already happened when the deck is counted, so nDECKCOUNT is what remains
        // after it.
        if (const auto drawn = hand.Draw(); !drawn.empty())
            Tell(R_37_GETBONEFROMDECK{.lANITIME = Pace(),
                                      .stUSER = User(seat),
                                      .lBONES = drawn,
                                      .nDECKCOUNT = static_cast<int>(hand.deck.size())});
        const auto play = hand.Pick();
        if (!play) {
            hand.Pass();
            Tell(R_37_BONEPASS{.lANITIME = Pace(), .stUSER = User(seat)});
            return false;
        }
        const auto update = hand.Lay(*play);
        Tell(R_37_BONEREG{.stREG = {User(seat), update.stREG_BONE}, .lANITIME = Pace(), .stUPDATE_INFO = update});
        return true;
    }
    // Sends the state of the table, with everybody's bones or, without `all`, only the player's.
    void Resume(int step = 19, bool all = true) const {
        R_37_GAMESTATE state{.nSTEP = step, .stREG_BONE_INFO = hand.chain, .nMISSION_NUMBER = hand.mission};
        state.nDECKCOUNT = static_cast<int>(hand.deck.size());
        for (int seat = 0; seat < Players(); ++seat)
            state.lUSERSTATE.push_back({.stUSER = User(seat),
                                        .nISPLAYER = 3,
                                        .lBONES = all || seat == 0 ? hand.hands[seat] : List<st37_BONE>(),
                                        .nMISSION_MULTI = hand.multi[seat]});
        Tell(state);
    }
    void End() const {
        const int winner = hand.Winner();
        Tell(R_37_GAMESTEP{.nSTEP = 28});
        Tell(R_37_SHOWWINNER{.lANITIME = Pace(), .stWINNER = User(winner), .nISALLREG = hand.hands[winner].empty()});
        R_37_BONEOPEN open{.lANITIME = Pace()};
        // A player without bones has nothing to reveal and is left out of the list.
        for (int seat = 0; seat < Players(); ++seat)
            if (!hand.hands[seat].empty()) open.lBONEDATA.push_back({User(seat), hand.hands[seat]});
        Tell(open);
    }
    void Pay(int multi) const {
        // Each player is taken to own 1,234,500 before the hand, so someone who wins 500 is sent a
        // balance of 1,235,000.
        const auto won = hand.Settle(10'000, std::vector<int64_t>(Players(), 1'234'500));
        R_37_RESULT result{.nSTEP = 35, .lANITIME = Pace(), .nMISSION_MULTI = multi};
        for (int seat = 0; seat < Players(); ++seat)
            result.lUSER.push_back({User(seat), {1'234'500 + won[seat], won[seat]}, won[seat]});
        Tell(result);
    }

    // Each step of an animation takes 0.3 seconds.
    static List<stTIME> Pace() {
        List<stTIME> pace;
        for (int key = 0; key < static_cast<int>(EM_TIME_37::MAX_TIME); ++key) pace.push_back({key, 300});
        return pace;
    }
};

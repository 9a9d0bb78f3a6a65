/*
 * Plays the part of the game's server for tests of the Zivized table and its solo relative. A test
 * first opens a table, which sets the game code and the room before the scene is built, lets a
 * frame pass, and then seats players, deals, and sends steps, turns and plays. The messages go
 * through one template that picks the two-seat or the four-seat version by the open table, so the
 * same test code serves both.
 */
#pragma once
#include "games/table/scene_parts.h"
#include "games/tienlen_solo/flow/game_main.h"
#include "games/tienlen_solo/table_scene.h"
#include "games/zivized/flow/game_main.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/table_scene.h"
#include "tests/games/tell.h"
#include "tests/games/tienlen_solo/solo_deck.h"
#include "tests/games/zivized/zivized_deck.h"

// Opens a table, and sends it what the game's server would. The player has serial 0.
namespace Server {

inline bool IsSolo() { return static_cast<bool>(GameMain_02::Instance); }
// The solo table runs under game code 41 as well but has two players, so the seat layout alone
// doesn't give the count. The answer is right only once the table is open.
inline int Players() { return IsFourSeatTable() && !IsSolo() ? 4 : 2; }
// In a duel the opponent sits opposite, at place 2 of four, so serial 1 becomes index 2. This
// holds while the player has serial 0.
inline Player_01& Seat(int serial) { return *Player_01::players.at(IsFourSeatTable() ? serial : serial * 2); }

// `fill` writes the fields of the message.
template <template <int> class Message, class Fill>
void Tell(Fill fill) {
    // Both versions of the message are compiled, whichever is sent, so `fill` must take `auto&`
    // and use only fields that both have, or test for the others as Play does.
    const auto take = [&](auto message) {
        fill(message);
        ::Tell(message);
    };
    IsFourSeatTable() ? take(Message<41>{}) : take(Message<40>{});
}

// Opens the table below `root`. It is ready for messages only after its first frame.
inline void Open(Object* root, const char* gameCode) {
    cGlobalInfos::SetGameCode(gameCode);
    if (IsFourSeatTable())
        cGlobalInfos::SetIntoRoomInfo(R_41_INTOROOMOK{.nMAXUSER = 4, .nRULE1 = 1, .stANTE = 100});
    else
        cGlobalInfos::SetIntoRoomInfo(R_40_INTOROOMOK{.nMAXUSER = 2, .nRULE1 = 1, .stANTE = 100});
    AddZivizedTable(TableMiddle(root));
}
inline void OpenSolo(Object* root) {
    cGlobalInfos::SetGameCode("41");
    cGlobalInfos::SetIntoRoomInfo(R_41_INTOROOMOK{.nMAXUSER = 2, .nRULE1 = 2, .stANTE = 100});
    AddTienlenSoloTable(TableMiddle(root));
}

inline void Sit() {
    Tell<R_CHAIRSTATE>([](auto& chairs) {
        for (int serial = 0; serial < Players(); ++serial) {
            auto& chair = chairs.lCHAIRS.emplace_back();
            chair.stUSER = {serial, std::array{"Ana", "Budi", "Citra", "Dewi"}[serial]};
            chair.nSEX = serial != 1;
            chair.nSTATE = static_cast<int>(USERSTATE_01::US_SIT);
            // From 250,000 to 1,000,000, which fits in the low part alone.
            chair.stHAVEMONEY.stHAVEMONEY.nLO = 250'000 * (serial + 1);
        }
    });
}

inline List<stCARD> Wire(const std::string& cards) {
    List<stCARD> all;
    for (const CardFace& face : IsSolo() ? SoloDeal(cards) : ::Deal(cards)) all.push_back({face.No, face.Type});
    return all;
}

// Deals these cards to the player, and hidden ones to everybody else.
inline void Deal(const std::string& cards) {
    Tell<R_CURRENTSUN>([](auto& sun) { sun.stUSER.nSERIAL = 0; });
    Tell<zivized::R_DIVIDE>([&](auto& divide) {
        divide.nSTEP = static_cast<int>(GAME_STEP_ZIVIZED::IS_DIVIDE);
        for (int serial = 0; serial < Players(); ++serial)
            divide.lUSERS.push_back(
                {.stUSER = {serial, ""}, .nMOVE_TIME = 200, .nDELAY_TIME = 30, .nCOLLECTTIME = 300});
        for (auto& user : divide.lUSERS) user.lCARDS.resize(13);
        // Replaces the 13 blank cards, so the player's hand is as long as the text says, even if
        // that is fewer than 13.
        divide.lUSERS[0].lCARDS = Wire(cards);
    });
}

inline void Step(GAME_STEP_ZIVIZED step) {
    Tell<R_GAMESTEP>([=](auto& next) { next.nSTEP = static_cast<int>(step); });
}

inline void Turn(int serial, int milliseconds = 20'000) {
    Tell<zivized::R_CURRENTTURN>([=](auto& turn) {
        turn.stUSER.nSERIAL = serial;
        turn.nTIME = milliseconds;
    });
}

// The pattern is sent as given and isn't checked against the cards, so the caller has to name the
// one that fits.
inline void Play(int serial, const std::string& cards, PT_ZIVIZED pattern, bool twoDown = false) {
    Tell<zivized::R_CARDREG>([&](auto& reg) {
        reg.stREG.stUSER.nSERIAL = serial;
        reg.stREG.lCARDS = Wire(cards);
        reg.stREG.nPATTERN = static_cast<int>(pattern);
        reg.lANITIME = {{0, 250}, {1, 150}, {2, 50}};
        reg.nNO2DOWN = twoDown;
        // Only some versions of the message have the score fields. The test is made at compile
        // time, and the others are sent without them.
        if constexpr (requires { reg.nADD_REGSCORE = 5; }) reg.nADD_REGSCORE = reg.nTOT_REGSCORE = 5;
    });
}

inline void Pass(int serial) {
    Tell<zivized::R_GAMEPASS>([=](auto& pass) { pass.stUSER.nSERIAL = serial; });
}

}  // namespace Server

#pragma once
#include "games/table/room/table_state.h"
#include "protocol/room/domino.h"
#include "protocol/room/steps.h"
#include "protocol/room/times.h"

// The state of the table and of the hand, shared by all parts.
struct DominoState : TableState {
    GAME_STEP_37 gStep = GAME_STEP_37::IS_STOP;
    emRULE_37 nRULE1{};        // 0 until the room is known
    int nSunPlayer = -1;       // the seat that leads; -1 until it is known
    bool bMiddleJoin = false;  // the player came during this hand and has no part in it
    bool m_bMyTurn = false;
    bool m_bRaycastStep = false;  // the player can pick a bone only while this and m_bMyTurn are set
    int DiceNumber = -1;          // the number that this hand's mission asks for; -1 for no mission
    List<st37_REGPLACE> BoneRegPlaces;
    StoredTimes<EM_TIME_37> DicAnitime;

    // Whether this is the player's own seat. A watcher has none.
    bool IsOwn(int seat) const { return seat == 0 && bPlayMode; }
    bool Has(emRULE_37 rule) const { return nRULE1 == rule; }
    // Whether a hand is running, including the draw for the lead and the result.
    bool HandRuns() const { return gStep >= GAME_STEP_37::IS_CHOICE_STEP && gStep < GAME_STEP_37::IS_STOP_WAIT; }
    bool IsPlaying() const {
        return gStep >= GAME_STEP_37::IS_MISSION_START && gStep <= GAME_STEP_37::IS_PASS_BONE_WAIT;
    }
};

inline DominoState& Domino() {
    static DominoState table;
    return table;
}

inline float SecondsOf(EM_TIME_37 key, float neverSent = 0) { return Domino().DicAnitime.Get(key, neverSent); }

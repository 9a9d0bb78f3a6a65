#pragma once
#include "games/table/room/table_state.h"
#include "protocol/room/domino.h"
#include "protocol/room/steps.h"
#include "protocol/room/times.h"

// What the parts of the table know of the hand. Its flow keeps it up to date.
struct DominoState : TableState {
    GAME_STEP_37 gStep = GAME_STEP_37::IS_STOP;
    emRULE_37 nRULE1{};        // none before a room is known
    int nSunPlayer = -1;       // the seat that begins; -1 before it was drawn for
    bool bMiddleJoin = false;  // the player has no part in this hand
    bool m_bMyTurn = false;
    bool m_bRaycastStep = false;  // the own bones take touches
    int DiceNumber = -1;          // the mission of this hand
    List<st37_REGPLACE> BoneRegPlaces;
    StoredTimes<EM_TIME_37> DicAnitime;

    // The player's own place; whoever only watches has none.
    bool IsOwn(int seat) const { return seat == 0 && bPlayMode; }
    bool Has(emRULE_37 rule) const { return nRULE1 == rule; }
    // From the draw for the lead to the last amount.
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

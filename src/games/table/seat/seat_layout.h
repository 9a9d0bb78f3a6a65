#pragma once
#include "engine/scene/world.h"

// Where seats, cards and bets lie around a table of ten or of six places, in layout units from its middle. Places count
// from the own one at the foot; the last one is the dealer's. A table of any other size has all of it in the middle.
class SeatLayout {
public:
    static Vec2 GetPlayerPos(int max, int posNum);
    static Vec2 GetBetMoneyPos(int max, int posNum);
    // Cards right of the middle fan out to the right, the others to the left.
    static bool IsCardPosPlus(int max, int posNum);
    // False where a seat is on the left of the far side.
    static bool IsSeatPosRight(int max, int posNum) { return max != 10 || (posNum != 2 && posNum != 3); }
    static int GetPosRangeByFixPos(int max, int idx);

    // An open hand of two or three cards, by their order from 1: at a seat, and large in the middle.
    static Vec2 GetOpenCardPos(int max, int posNum, int count, int order);
    static Vec2 GetCenterOpenCardPos(int count, int order);

    // Moves evenly within its parent, and calls then.
    static Routine ObjCurveMove(Ref<Object> go, float time, Vec3 startPos, Vec3 EndPos, Call end = {});
};
using PositionManager_05 = SeatLayout;
using PositionManager_37 = SeatLayout;

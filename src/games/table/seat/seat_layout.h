#pragma once
#include "engine/scene/world.h"

// Where seats, cards and bets lie at a table of ten or of six places, in layout units from its middle. Place 0 is at
// the bottom; the last one is the dealer's. At a table of any other size all seats are in the middle.
class SeatLayout {
public:
    static Vec2 GetPlayerPos(int max, int posNum);
    static Vec2 GetBetMoneyPos(int max, int posNum);
    // Whether the cards at that place fan out to the right, and not to the left.
    static bool IsCardPosPlus(int max, int posNum);
    // Returns false only for places 2 and 3 at a table of ten.
    static bool IsSeatPosRight(int max, int posNum) { return max != 10 || (posNum != 2 && posNum != 3); }
    static int GetPosRangeByFixPos(int max, int idx);

    // Both return where a card of an open hand of two or three cards lies: at a seat, or in the middle of the table.
    // `order` counts from 1.
    static Vec2 GetOpenCardPos(int max, int posNum, int count, int order);
    static Vec2 GetCenterOpenCardPos(int count, int order);

    // Moves an object at a steady speed, and then calls `end`. The positions are relative to its parent.
    static Routine ObjCurveMove(Ref<Object> go, float time, Vec3 startPos, Vec3 EndPos, Call end = {});
};
using PositionManager_05 = SeatLayout;
using PositionManager_37 = SeatLayout;

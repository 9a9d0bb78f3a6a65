#pragma once
#include "engine/base/vec.h"

// Positions on the table, in layout units from its middle. Places are counted around the table, from the one at the
// bottom; the last one is that of the dealer who deals the cards.
class PositionManager_03 {
public:
    static Vec2 GetPlayerPos(int place);
    static Vec2 GetPhotoPos(int place);  // the photo, beside the hand
    static Vec2 GetCardPos(int place);   // where the hole cards begin to fan out
    static Vec2 GetOpenCardPos(int place, size_t count, size_t order);
    static Vec2 GetBetMoneyPos(int place);
    // Whether the cards fan out to the right, not to the left.
    static bool IsCardPosPlus(int place);
    static Vec2 GetDealerPos();
    // Returns the position of card `idx` in a row of `count` community cards.
    static Vec2 GetCenterCard(int count, int idx);
    static constexpr Vec2 kBanner{0, -66};
};

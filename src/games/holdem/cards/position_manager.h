#pragma once
#include "engine/base/vec.h"

// Where everything lies on the table, in layout units from its middle. Places count around it from the own one at the
// foot; the dealer's is the last.
class PositionManager_03 {
public:
    static Vec2 GetPlayerPos(int place);
    static Vec2 GetPhotoPos(int place);  // the player himself, beside his hand
    static Vec2 GetCardPos(int place);   // of the first of the hole cards
    static Vec2 GetOpenCardPos(int place, size_t count, size_t order);
    static Vec2 GetBetMoneyPos(int place);
    // Cards right of the middle fan out to the right, the others to the left.
    static bool IsCardPosPlus(int place);
    static Vec2 GetDealerPos();
    // The card in such a place of a row of so many in the middle.
    static Vec2 GetCenterCard(int count, int idx);
    static constexpr Vec2 kBanner{0, -66};
};

#pragma once
#include "games/rodave99/bones/card_ui.h"

// Positions on the table, in layout units from its middle. Places are counted around the table, from the one at the
// bottom.
class PositionManager {
public:
    static Vec2 GetPlayerPos(int place);
    static Vec2 GetBetMoneyPos(int place);
    static Vec2 GetMoneyPos(int place) { return GetPlayerPos(place) - Vec2{0, 66}; }
    // Returns where a bone of the seat's row lies. A folded hand lies in a heap, except the player's own.
    static CardUI::Pose GetCardPos(int place, int order, int count, bool folded = false);
    // Returns the middle of a pair's score, which is shown above the row.
    static Vec2 GetCountPos(int place, bool right);
    static bool IsOwnRow(int place);

    static constexpr Vec2 kPot{0, 66}, kPotGold{0, 114}, kDeck{0, -20};
    // Returns where a bone of the pack lies before it is dealt.
    static Vec2 GetDeckCardPos(int slot);
};

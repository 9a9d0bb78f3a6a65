#pragma once
#include "games/rodave99/bones/card_ui.h"

// Where everything lies on the table, in layout units from its middle. Places count around it from the own one at the
// foot; there are five or seven of them.
class PositionManager {
public:
    static Vec2 GetPlayerPos(int place);
    static Vec2 GetBetMoneyPos(int place);
    static Vec2 GetMoneyPos(int place) { return GetPlayerPos(place) - Vec2{0, 66}; }
    // The bone in that place of the seat's row; a folded hand lies on a heap.
    static CardUI::Pose GetCardPos(int place, int order, int count, bool folded = false);
    // Over a pair of the row: the middle of its score.
    static Vec2 GetCountPos(int place, bool right);
    static bool IsOwnRow(int place);  // large and open, before the player himself

    static constexpr Vec2 kPot{0, 66}, kPotGold{0, 114}, kDeck{0, -20};
    // Where a bone of the pack lies before it is dealt.
    static Vec2 GetDeckCardPos(int slot);
};

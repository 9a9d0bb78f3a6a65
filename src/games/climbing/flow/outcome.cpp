/*
 * Helps to end a hand by giving revealed faces to cards, finding a penalty's two and choosing the
 * final sound.
 */
#include "games/climbing/flow/outcome.h"

#include <algorithm>

#include "games/climbing/cards/climbing_state.h"
#include "games/climbing/sounds.h"

void ShowFaces(const CardRefs& hand, const List<stCARD>& cards) {
    for (size_t i = 0; i < std::min(hand.size(), cards.size()); ++i)
        hand[i]->set_Info({cards[i].nNO, cards[i].nTYPE}, false);
}

int HeldTwo(int penalty, const std::array<PENALTY_TYPE_ZIVIZED, 4>& suits) {
    constexpr int kFirst = 2, kSuit = 13;
    // The place in the list decides the card: the third suit gives 2 + 13 * 2 = 28.
    const auto suit = std::ranges::find(suits, PENALTY_TYPE_ZIVIZED{penalty});
    return suit == suits.end() ? 0 : kFirst + kSuit * static_cast<int>(suit - suits.begin());
}

void SoundOutcome(bool won) {
    using enum CardSound;
    if (Table().spReg)
        Announce(won ? GS_J_WIN : GS_J_LOSE);
    else
        Announce(won ? GS_WIN : GS_LOSE);
}

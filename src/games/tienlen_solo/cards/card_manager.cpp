/*
 * Handles the player's hand at the table for two: sorting, raising cards by tap, and asking for a
 * throw by swipe. Suggested plays travel through rules.m_vtResultCard: it is filled by a search or
 * with the whole hand, RaisePicked raises it, and it is emptied again afterwards.
 */
#include "games/tienlen_solo/cards/card_manager.h"

#include <algorithm>

namespace {
// Whether a play has five cards.
bool IsFive(PT_ZIVIZED pattern) { return pattern >= PT_ZIVIZED::PT_STRAIGHT && pattern <= PT_ZIVIZED::PT_ROYAL_SF; }
}  // namespace

void CardManager_02::Build() {
    Instance = this;
    table.CheckDuel = true;
    table.suitArt = {0, 4, 2, 1, 3};  // unknown, spade, club, diamond, heart
    CardManager::Build();
}

void CardManager_02::Sort(SORT_STATE nType, CardRefs& cards) {
    using enum SORT_STATE;
    // A swap turns SORT_NO into SORT_TYPE and anything else into SORT_NO. The mode is shared by
    // all lists, so the SORT_NO sorts in HandEnd_02 also affect the next swap.
    if (nType == SORT_SWAP) nType = _nSort_Type == SORT_NO ? SORT_TYPE : SORT_NO;
    _nSort_Type = nType;
    std::ranges::stable_sort(cards, [&](const auto& a, const auto& b) {
        return nType == SORT_TYPE ? std::pair(a->Type(), a->No()) < std::pair(b->Type(), b->No())
                                  : rules.rank.Less(a->Face(), b->Face());
    });
}

void CardManager_02::OnRegCard() {
    rules.lSelect = rules.SortCards(rules.lSelect);
    CardManager::OnRegCard();
}

void CardManager_02::Tap(Card& card) {
    // The memory lasts for one tap, whichever card is hit. If tapping a 5 also raised 6 and 7,
    // tapping the 5 again lowers those two, and a third tap is an ordinary one.
    if (std::exchange(broughtAll_, nullptr) == &card && card.cardState == CARD_STATE::SELECT) return LeaveOnly(card);
    CardManager::Tap(card);
    if (std::ranges::find(rules.lSelect, card.Face()) != rules.lSelect.end()) SetAutoSelect(card);
}

void CardManager_02::LeaveOnly(const Card& kept) {
    for (const auto& card : Own().lHand)
        if (card.get() != &kept) card->CardReturn(true, 0.1f);
}

// Looks for a play that contains the raised cards and can be thrown, and raises the rest of it.
void CardManager_02::SetAutoSelect(Card& tapped) {
    const std::vector<int> raised = selIdxList();
    const CardList hand = FacesOf(Own().lHand);
    if (!checkPattern() && raised.size() > 1) {
        // Raised cards at positions 2 and 6 limit the search to positions 2 to 6; neighbours have
        // nothing between them to add.
        if (raised.back() - raised.front() < 2) return;
        _check_zivized.Get_auto_jokbo({hand.begin() + raised.front(), hand.begin() + raised.back() + 1});
    } else if (checkPattern() && raised.size() == 1 && !IsFive(PT_ZIVIZED{rules._nPattern})) {
        _check_zivized.Get_auto_jokbo(hand);
    }
    const CardList& play = rules.m_vtResultCard;
    const auto belongs = [&](const CardFace& card) { return std::ranges::find(play, card) != play.end(); };
    // A found play counts only if it keeps every card the player has raised, so the search never
    // swaps out a choice.
    if (belongs(tapped.Face()) && std::ranges::all_of(rules.lSelect, belongs) && rules.is_Regist(play)) {
        const int raisedBefore = cardUp();
        RaisePicked();
        if (cardUp() > raisedBefore) broughtAll_ = &tapped;
    }
    rules.m_vtResultCard.clear();
}

void CardManager_02::CheckLastReg() {
    const CardList hand = FacesOf(Own().lHand);
    if (table._bAuto || !rules.is_Regist(hand)) return;
    rules.m_vtResultCard = hand;
    RaisePicked();
    rules.m_vtResultCard.clear();
}

void CardManager_02::OnSwipedUp() {
    if (Own()._bIs_Turn && !table._bAuto && rules.is_Regist(rules.lSelect)) Announce(ThrowWanted{});
}

#include "games/tienlen_solo/cards/card_manager.h"

#include <algorithm>

void CardManager_02::Build() {
    Instance = this;
    table.CheckDuel = true;
    table.suitArt = {0, 4, 2, 1, 3};  // spade, club, diamond, heart
    CardManager::Build();
}

void CardManager_02::Sort(SORT_STATE nType, CardRefs& cards) {
    using enum SORT_STATE;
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

void CardManager_02::OnTapped(Card& card) {
    if (std::ranges::find(rules.lSelect, card.Face()) != rules.lSelect.end()) SetAutoSelect();
}

void CardManager_02::SetAutoSelect() {
    const std::vector<int> raised = selIdxList();
    const CardList hand = FacesOf(Own().lHand);
    if (!checkPattern() && raised.size() > 1) {
        if (raised.back() - raised.front() < 2) return;
        _check_zivized.Get_auto_jokbo({hand.begin() + raised.front(), hand.begin() + raised.back() + 1});
    } else if (checkPattern() && raised.size() == 1) {
        _check_zivized.Get_auto_jokbo(hand);
    }
    RaisePicked();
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

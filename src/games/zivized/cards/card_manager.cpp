/*
 * Orders the hand by combinations, number or suit, and raises a play that the rules pick. The
 * checker looks at the own hand and the table through callbacks set in Build, so it sees them as
 * they are when it asks. Both ways of sorting by combination end in Lead. After an automatic
 * selection or a tap, HighCardMsg decides whether to advise the highest card.
 */
#include "games/zivized/cards/card_manager.h"

#include <algorithm>

#include "core/text/tables/zivized.h"
#include "ui/anim/ruvo.h"

void CardManager_01::Build() {
    Instance = this;
    CardManager::Build();
    BuildNotice();
    _check_zivized.ownHand = [this] { return FacesOf(Own().lHand); };
    _check_zivized.isDuel = [this] { return table.CheckDuel; };
    _check_zivized.someoneHoldsOneCard = [this] {
        return std::ranges::any_of(hands, [](const CardHand& hand) { return hand.lHand.size() == 1; });
    };
}

void CardManager_01::Lead(CardRefs& cards, const CardList& leading) const {
    auto next = cards.begin();
    for (const CardFace& face : leading) {
        // The search starts behind the cards already placed, so a repeated face can't take one
        // back, and a face that isn't there is skipped.
        const auto found = std::find_if(next, cards.end(), [&](const auto& card) { return card->Face() == face; });
        if (found != cards.end()) std::iter_swap(next++, found);
    }
    // The swaps leave the rest in disorder: leading with 9 turns 5 7 9 into 9 7 5, and this makes
    // it 9 5 7.
    std::stable_sort(next, cards.end(),
                     [&](const auto& a, const auto& b) { return _check_zivized.rank.Less(a->Face(), b->Face()); });
}

void CardManager_01::Sort(SORT_STATE nType, CardRefs& cards) {
    using enum SORT_STATE;
    CardList grouped;
    for (const Cards& group : _check_zivized.GetMostJokbo(FacesOf(cards)))
        grouped.insert(grouped.end(), group.cards.begin(), group.cards.end());
    // Asking to swap steps to the next order; after SORT_TYPE it starts over with the
    // combinations, or with SORT_NO if the hand has none.
    if (nType == SORT_SWAP)
        nType = _nSort_Type < SORT_TYPE ? SORT_STATE{static_cast<int>(_nSort_Type) + 1}
                                        : (grouped.empty() ? SORT_NO : SORT_JOKBO);
    _nSort_Type = nType;
    // Two-down is off in a fresh order, so by number a two counts 15, above the ace, whatever mode
    // the rules are in.
    const RankOrder high;
    switch (nType) {
        case SORT_JOKBO:
            return Lead(cards, grouped);
        case SORT_NO:
            return Lead(cards, {});
        case SORT_NUMBER:
            std::ranges::stable_sort(cards,
                                     [&](const auto& a, const auto& b) { return high.Less(a->Face(), b->Face()); });
            break;
        case SORT_TYPE:
            std::ranges::stable_sort(cards, {}, [](const auto& card) { return card->Type(); });
            break;
        case SORT_SWAP:
            break;
    }
}

void CardManager_01::Sort(CardRefs& cards, const std::vector<HeldCards>& jokboList) const {
    CardList leading;
    for (const HeldCards& group : jokboList)
        for (const int idx : group.idxs)
            if (const Card* card = find_CardIdx(idx)) leading.push_back(card->Face());
    Lead(cards, leading);
}

Running CardManager_01::SetAutoSelect() {
    // Emptied before the turn is checked, so an old result goes even when nothing can be raised.
    _check_zivized.m_vtResultCard.clear();
    if (table.gStep < GAME_STEP_ZIVIZED::IS_REG_CHOICE || !Own()._bIs_Turn) return {};
    _check_zivized.GetAutoJokbo();
    const Running last = RaisePicked();
    HighCardMsg();
    Announce(SelectionChanged{});
    return last;
}

void CardManager_01::BuildNotice() {
    const auto in = In(ClimbingPositions::Instance->P_Card.get());
    biggestCard = Image({0, 90}, "PLATE_DARK", {620, 64});
    biggestCard->SetDepth(200);
    biggestCard->SetAlpha(0);
    const auto inside = In(biggestCard->object);
    Text({}, 580, LTEXTTIENLENIDX::T_BIGGEST_CARD, Style::kLight)->SetDepth(201);
}

// Advises the player to play the highest card if a lower one is raised and another player has only one card left.
void CardManager_01::HighCardMsg() {
    const auto lastOne = [](const CardHand& hand) { return hand.pos > 0 && hand.lHand.size() == 1; };
    // Done() keeps a second notice from starting while one shows, about 1.4 s.
    if (table.CheckDuel || cardUp() != 1 || !noticing_.Done() || std::ranges::none_of(hands, lastOne)) return;
    const CardFace highest = _check_zivized.GetMostCard(FacesOf(Own().lHand));
    if (std::ranges::find(_check_zivized.lSelect, highest) == _check_zivized.lSelect.end())
        noticing_ = Start(ShowBiggestCard());
}

Routine CardManager_01::ShowBiggestCard() {
    co_await RuvoCoroutines::AlphaChange(biggestCard, true, 0.2f);
    co_await Seconds(1);
    co_await RuvoCoroutines::AlphaChange(biggestCard, false, 0.2f);
}

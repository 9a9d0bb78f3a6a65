/*
 * Sorts the player's hand, slides the cards into their row and keeps track of the selection. The
 * selection lives in two lists: rules.lSelect for cards that are picked, and sent_ for those in a
 * request that awaits its answer; cardUp and selIdxList count both. SortHand ends the drag and
 * empties both lists before Sort reorders the cards, and MoveSort then starts one movement per
 * card.
 */
#include "games/climbing/cards/card_manager.h"

#include <algorithm>

#include "games/climbing/sounds.h"

namespace {

constexpr int kHandDepth = 30;

bool Contains(const CardList& cards, const CardFace& face) { return std::ranges::find(cards, face) != cards.end(); }

}  // namespace

void CardManager::Build() {
    Instance = this;
    Pile::Build();
    BuildHandEnds();
    ClearAllCard();
}

void CardManager::ClearAllCard() {
    EndDrag();
    ForgetSelection();
    Pile::ClearAllCard();
}

Running CardManager::DivideEnd() {
    if (Own().lHand.empty()) return {};
    const Running laid = SortHand(DealtOrder(), Own().lHand, true);
    for (size_t k = 0; k < lCard.size(); ++k) lCard[k]->objIdx = static_cast<int>(k);
    Own().EnableHandCard(!table._bAuto);
    return laid;
}

// Without `bMove` only the order of the list changes and no card moves, yet the drag and the
// selection are gone in both cases.
Running CardManager::SortHand(SORT_STATE nType, CardRefs& cards, bool bMove) {
    if (cards.empty()) return {};
    EndDrag();
    ForgetSelection();
    Sort(nType, cards);
    if (!bMove) return {};
    Announce(CardSound::GS_CARDSORT);
    return MoveSort(cards);
}

Vec3 CardManager::Slot(size_t place, size_t count) {
    const auto i = static_cast<int>(place);
    const Vec3 at = ClimbingPositions::Instance->getCardPos(0, i, static_cast<int>(count));
    return {at.x, at.y, static_cast<float>(-i)};
}

// The moves start together and take 0.1 seconds each, so waiting for the last one is enough.
// Depths follow the places: 13 cards get 30 to 42, with the rightmost on top.
Running CardManager::MoveSort(const CardRefs& cards) {
    Running last;
    EndDrag();
    for (size_t i = 0; i < cards.size(); ++i) {
        Card& card = *cards[i];
        const Vec3 from = card.object->LocalPosition();
        card.CardRefresh();
        card.object->SetLocalPosition(from);  // it moves on from where it is now
        card.spr->SetColor({});
        last = card.MoveTo(Slot(i, cards.size()), 0.1f, CARD_STATE::STOP);
        card._nLayer = static_cast<int>(i) + kHandDepth;
        card.SetDepth(card._nLayer);
    }
    return last;
}

Running CardManager::penaltySort(bool bPlayAni) {
    if (Own().lHand.empty()) return {};
    return Start(TurnHand(SortHand(SORT_STATE::SORT_NUMBER, Own().lHand, true), bPlayAni));
}

Routine CardManager::TurnHand(Running sorted, bool bPlayAni) {
    // The hand is disabled only when the sort has ended, whether or not the cards then turn.
    co_await sorted;
    Own().EnableHandCard(false);
    if (!bPlayAni) co_return;
    std::vector<Running> turning;
    for (const auto& card : Own().lHand) turning.push_back(card->CardReverse());
    co_await AllOf(std::move(turning));
}

void CardManager::ForgetSelection() {
    rules.lSelect.clear();
    rules.m_vtResultCard.clear();
    sent_.clear();
}

void CardManager::AddSelect(const Card* card) {
    // cardUp counts entries, so a face that was listed twice would count as two cards.
    if (!Contains(rules.lSelect, card->Face())) rules.lSelect.push_back(card->Face());
}

void CardManager::RemoveSelect(const Card* card) {
    std::erase(rules.lSelect, card->Face());
    // The face must leave this list too, or PlayRefused would put it back into the selection.
    std::erase(sent_, card->Face());
}

// The places come in the order of the hand: picking place 5 and then place 2 gives {2, 5}.
std::vector<int> CardManager::selIdxList() const {
    std::vector<int> places;
    for (size_t i = 0; i < Own().lHand.size(); ++i) {
        const CardFace& face = Own().lHand[i]->Face();
        if (Contains(rules.lSelect, face) || Contains(sent_, face)) places.push_back(static_cast<int>(i));
    }
    return places;
}

bool CardManager::CardStateCheck(CARD_STATE state) const {
    return std::ranges::any_of(Own().lHand, [=](const auto& card) { return card->cardState == state; });
}

Running CardManager::HandCardReturn() {
    EndDrag();
    if (cardUp() < 1) return {};
    Running last;
    for (const auto& card : Own().lHand) {
        if (const Running lowering = card->CardReturn(true, 0.1f)) last = lowering;
        if (table.IsPlaying()) card->EnableCollider(!table._bAuto);
    }
    ForgetSelection();
    Announce(SelectionChanged{});
    return last;
}

// The loop runs over a copy of the picks, so it stays valid if raising a card changes that list.
Running CardManager::RaisePicked() {
    Running last;
    if (!table._bAuto)
        for (const CardFace& face : CardList(rules.m_vtResultCard))
            if (Card* card = Own().Find(face)) last = card->CardUp();
    return last;
}

void CardManager::FindPlays() {
    rules.SetJokboList(FacesOf(Own().lHand));
    Announce(PlaysFound{});
}

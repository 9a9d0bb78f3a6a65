/*
 * Hands out cards from a fixed pack and runs the row of community cards. cardInfo owns the pack
 * for good, and cardNum marks how many cards from its front are in use; collecting sets it back to
 * 0, so the same objects are dealt again. CenterCardStart adds new community cards and lets Reveal
 * fly them in, with a delayed ThirdCardOpen for each. Whatever changes the row must call
 * StopReveal first.
 */
#include "games/holdem/cards/card_manager.h"

#include <algorithm>

#include "games/holdem/cards/position_manager.h"
#include "games/holdem/table_sounds.h"
#include "games/table/layers.h"

void CardManager_03::Build() {
    Instance = this;
    const auto in = In(Layer({}, TableLayer::kFlyingCards)->object);
    for (int i = 0; i < 52; ++i) cardInfo.emplace_back(Group({}, "Card" + std::to_string(i + 1))->Add<Card_03>());
}

Card_03* CardManager_03::Take(int value) {
    if (cardNum == cardInfo.size()) return nullptr;
    Card_03* card = cardInfo[cardNum++].get();
    // Ends a fade that may still run from the last hand. It also zeroes nCardValue, so the value
    // has to be set afterwards.
    card->EndPos();
    card->nCardValue = value;
    // Later cards lie above earlier ones.
    card->SetOrder(static_cast<int>(cardNum));
    return card;
}

Card_03* CardManager_03::Find(int value) const {
    // Without this check, 0 would match any card that is still in the pack.
    if (value < 1 || value > 52) return nullptr;
    const auto found = std::ranges::find_if(cardInfo, [=](const auto& card) { return card->nCardValue == value; });
    return found == cardInfo.end() ? nullptr : found->get();
}

Card_03::Pose CardManager_03::CentrePose(size_t count, size_t idx) {
    return {PositionManager_03::GetCenterCard(static_cast<int>(count), static_cast<int>(idx)), Card_03::kCentre};
}

void CardManager_03::CenterCardStart(const std::vector<int>& values, float seconds) {
    // Finishes a reveal that is still running, so the older cards lie open in their places before
    // new ones join.
    SetCenterCardPos();
    const size_t before = CenterCardInfo.size();
    // The cards already in the row are taken as the start of `values`: with three on the table and
    // four values, only values[3] is dealt.
    for (size_t i = before; i < std::min(values.size(), kCentre); ++i)
        if (Card_03* card = Take(values[i])) CenterCardInfo.emplace_back(card);
    if (CenterCardInfo.size() == before) return;
    if (seconds <= 0) return SetCenterCardPos();
    revealing_ = Start(Reveal(before, seconds));
}

// Deals the new cards one after another. The row makes room for each card after the first three.
Routine CardManager_03::Reveal(size_t next, float seconds) {
    constexpr float kBefore = 0.1f;
    constexpr Vec2 kBeside{18, 0};
    co_await Seconds(kBefore);
    for (; next < CenterCardInfo.size(); ++next) {
        // The first three cards share a row of three. The fourth makes it a row of four, and the
        // three older cards slide from -122, 0 and 122 to -183, -61 and 61.
        const size_t row = std::max<size_t>(next + 1, 3);
        Announce(SOUNDIDX_03::GS_CARDMOVE);
        for (size_t i = 0; row > 3 && i < next; ++i) CenterCardInfo[i]->Fly(CentrePose(row, i), seconds);
        const Card_03::Pose place = CentrePose(row, next);
        CenterCardInfo[next]->Deal(PositionManager_03::GetDealerPos(), {place.at + kBeside, place.scale}, seconds);
        Later(seconds, CALL(ThirdCardOpen, next));
        // Waits for half a flight only, so the next card leaves while this one is still in the
        // air.
        co_await Seconds(seconds / 2);
    }
}

// Slides a card into its place and turns it over.
void CardManager_03::ThirdCardOpen(size_t idx) {
    constexpr float kSlide = 0.2f;
    CenterCardInfo[idx]->Fly(CentrePose(std::max<size_t>(CenterCardInfo.size(), 3), idx), kSlide, true);
}

void CardManager_03::StopReveal() {
    revealing_.Stop();
    // Waiting calls hold an index into CenterCardInfo, which would be out of range once the row is
    // cleared.
    CancelLater(CALLED(ThirdCardOpen));
}

void CardManager_03::SetCenterCardPos() {
    StopReveal();
    for (size_t i = 0; i < CenterCardInfo.size(); ++i) {
        CenterCardInfo[i]->Put(CentrePose(std::max<size_t>(CenterCardInfo.size(), 3), i));
        CenterCardInfo[i]->CardSpriteOpen();
    }
}

void CardManager_03::ThirdAllCardOpen(size_t idx) {
    for (size_t i = 0; i < std::min(idx, CenterCardInfo.size()); ++i)
        if (!CenterCardInfo[i]->IsOpen()) CenterCardInfo[i]->TurnOver();
}

void CardManager_03::ClearHand() {
    for (const auto& card : cardInfo)
        if (card->bJokboCard) card->JokboOnOff(false);
}

void CardManager_03::AllCardReSet() {
    for (const auto& card : cardInfo) {
        card->bWinCard = false;
        card->JokboOnOff(false);
    }
}

void CardManager_03::AllCardSpriteOpen() {
    // Picks the face again, so a change in jackpotAces shows on cards that already lie open.
    for (const auto& card : cardInfo)
        if (card->IsOpen()) card->CardSpriteOpen();
}

void CardManager_03::CardCollectStart() {
    StopReveal();
    CenterCardInfo.clear();
    if (cardNum > 0) Announce(SOUNDIDX_03::GS_CARDMOVE);
    for (size_t i = 0; i < cardNum; ++i) cardInfo[i]->Collect();
    // The cards may still be fading here; Take resets each one before it is used again.
    cardNum = 0;
}

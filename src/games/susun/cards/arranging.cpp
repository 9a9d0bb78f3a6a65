/*
 * Turns clicks, drags and the server's arrangement into exchanges between the 13 slots of seat 0,
 * and sends the result. The faces that the slots show are the hand itself: `Own` reads them back,
 * so swapping two faces changes the order, and the flights are just for show. clickCard, heldCard
 * and currentCard describe the gesture in progress, and `CardClickReset` ends it before the cards
 * change. While cards fly, the lines are announced as not final; `UpdateRuleCheck` follows once
 * they lie still.
 */
#include <algorithm>

#include "games/susun/cards/card_manager.h"
#include "games/susun/table_sounds.h"
#include "games/susun/timers.h"
#include "protocol/room/susun.h"

// Arranging the player's 13 cards. `Exchange` takes effect at once, so that no card gets lost or doubled.

namespace {

constexpr float kMove = 0.15f;
constexpr Color kHit{0.69f, 1, 1};

// Works on a copy. Equal indexes change nothing, which is how `DragRuleCheck` without slots checks
// the current hand.
std::vector<int> Swapped(std::vector<int> cards, int a, int b) {
    std::swap(cards[a], cards[b]);
    return cards;
}

bool AreDealt(const std::vector<int>& cards) {
    return std::ranges::all_of(cards, [](int card) { return InDeck(PlainCard(card)); });
}

}  // namespace

// Clears all three indexes, so callers that still need one copy it first. A dragged card goes home
// only while arranging, because outside it the card belongs at another place.
void CardManager_05::CardClickReset() {
    for (int slot = 0; slot < kSlots; ++slot) At(0, slot).SetOver(false);
    if (heldCard >= 0 && arranging_) At(0, heldCard).Place(Places_05::Arranging(heldCard), Places_05::kArrangeScale);
    clickCard = heldCard = currentCard = -1;
}

void CardManager_05::Tap(int slot) {
    if (!arranging_ || heldCard >= 0) return;
    if (clickCard < 0) {
        clickCard = slot;
        return At(0, slot).SetOver(true);
    }
    const int first = clickCard;
    CardClickReset();
    if (first != slot) SwitchCard(slot, first);
}

void CardManager_05::PickUp(int slot) {
    if (!arranging_ || heldCard >= 0) return;
    CardClickReset();
    heldCard = slot;
    At(0, slot).Lift(true);
}

// Moves the card being dragged and marks the card that it would change places with.
void CardManager_05::Drag(int slot, Vec2 moved) {
    // A reset during the drag sets heldCard to -1, and the rest of that gesture is then ignored.
    if (slot != heldCard) return;
    constexpr float kReach = 110;
    At(0, slot).object->SetPosition(At(0, slot).object->Position() + moved);
    const Vec2 at = At(0, slot).object->LocalPosition();
    const auto away = [&](int other) { return (Places_05::Arranging(other) - at).Length(); };
    int nearest = slot;
    // A place must be nearer than kReach and nearer than the card's own. Slots lie 120 apart:
    // moved 70 to the right from slot 0, the card is 50 from slot 1 and picks it; moved 50, it is
    // 70 away and stays.
    for (int other = 0; other < kSlots; ++other)
        if (away(other) < std::min(kReach, away(nearest))) nearest = other;
    if (nearest == slot) nearest = -1;
    if (nearest == currentCard) return;
    if (currentCard >= 0) At(0, currentCard).SetOver(false);
    currentCard = nearest;
    if (nearest >= 0) At(0, nearest).SetOver(true);
    DragRuleCheck(slot, nearest < 0 ? slot : nearest);
}

void CardManager_05::Drop(int slot) {
    if (slot != heldCard) return;
    const int target = currentCard;
    // Read before the reset, which puts the card home; restored afterwards, so that it glides from
    // where it was let go.
    const Vec3 dropped = At(0, slot).object->LocalPosition();
    CardClickReset();
    if (target < 0) {
        At(0, slot).object->SetLocalPosition(dropped);
        At(0, slot).Move(Places_05::Arranging(slot), Places_05::kArrangeScale, kMove);
        return UpdateRuleCheck();
    }
    SwitchCard(slot, target);
    // The dragged face now belongs to the target's object, so that object takes over the drop
    // position. This replaces the flight that `Exchange` gave it.
    At(0, target).object->SetLocalPosition(dropped);
    At(0, target).Move(Places_05::Arranging(target), Places_05::kArrangeScale, kMove);
}

void CardManager_05::Exchange(std::vector<std::pair<int, int>> pairs) {
    if (!arranging_) return;
    CardClickReset();
    Announce(SOUNDIDX_05::GS_E_CARD);
    for (const auto& [a, b] : pairs) {
        const int card = At(0, a).nCardValue;
        At(0, a).Show(At(0, b).nCardValue);
        At(0, b).Show(card);
        // Each object jumps to its partner's place and flies home with its new face. `Lift` must
        // follow `Place`, which lowers the card.
        for (const auto& [slot, from] : {std::pair{a, b}, {b, a}}) {
            At(0, slot).Place(Places_05::Arranging(from), Places_05::kArrangeScale);
            At(0, slot).Lift(true);
            At(0, slot).Move(Places_05::Arranging(slot), Places_05::kArrangeScale, kMove);
        }
    }
    DragRuleCheck();
    // A quick second exchange cancels the first one's final check, which would otherwise come
    // while cards still fly.
    settling_.Stop();
    settling_ = Start(Settle());
}

Routine CardManager_05::Settle() {
    co_await Seconds(kMove);
    UpdateRuleCheck();
}

void CardManager_05::MoveMyCard(int Mycard, int ChangeCard, bool AutoBtn) {
    if (!arranging_) return;
    CardClickReset();
    Announce(SOUNDIDX_05::GS_E_CARD);
    DragRuleCheck();
    Start(MyCardMove(Mycard, ChangeCard));
    if (!AutoBtn) Start(WaitNextTouch());
}

Routine CardManager_05::MyCardMove(int Mycard, int ChangeCard) {
    constexpr float kWay = 0.8f * kMove;
    Card_05 &mine = At(0, Mycard), &other = At(0, ChangeCard);
    const auto fly = [&](int myPlace, int otherPlace) {
        mine.Move(Places_05::Arranging(myPlace), Places_05::kArrangeScale, kWay);
        return other.Move(Places_05::Arranging(otherPlace), Places_05::kArrangeScale, kWay);
    };
    co_await fly(ChangeCard, Mycard);
    // If the arranging ended during the flight, the final order may already be shown, and a swap
    // now would spoil it.
    if (!arranging_) co_return;
    const int card = mine.nCardValue;
    mine.Show(other.nCardValue);
    other.Show(card);
    co_await fly(Mycard, ChangeCard);
    UpdateRuleCheck();
}

Routine CardManager_05::WaitNextTouch() {
    SetPlayerCardCol(false);
    co_await Seconds(kMove);
    // Evaluated after the wait, so the cards stay locked if auto play or the end of the arranging
    // came in between.
    SetPlayerCardCol(arranging_ && !Susun()._bAuto);
}

void CardManager_05::TestMessage(bool state) {
    SetPlayerCardCol(state);
    CardClickReset();
}

void CardManager_05::UpdateRuleCheck() {
    const auto own = Own();
    if (!arranging_ || !AreDealt(own)) return;
    const LineOrder order = CheckOrder(own);
    for (int slot = 0; slot < kSlots; ++slot) At(0, slot).SetTintColor(order.hits[slot] ? kHit : Color{});
    Announce(OrderChecked{order});
}

void CardManager_05::DragRuleCheck(int a, int b) { Announce(OrderChecked{CheckOrder(Swapped(Own(), a, b)), false}); }

void CardManager_05::PlayerCardAutoSetting(std::vector<int> arranged, float seconds) {
    auto_.Stop();
    if (arranged.size() > kSlots) arranged.resize(kSlots);
    auto_ = Start(AutoSetPlay(std::move(arranged), seconds));
}

// Fills one slot after the other, spread over `seconds`, or faster if the time limit is too close. Cards that are in
// place from the beginning take no time. The limit and auto play are checked in every frame, because both may change.
Routine CardManager_05::AutoSetPlay(std::vector<int> arranged, float seconds) {
    const auto placeOf = [this](int card) {
        const auto own = Own();
        return std::ranges::find(own, card, PlainCard) - own.begin();
    };
    constexpr double kSpare = 2;
    const SusunState& table = Susun();
    const auto before = Own();
    const double begun = Clock::Real();
    int AutoCount = 0;
    for (int slot = 0; slot < static_cast<int>(arranged.size()); ++slot) {
        AutoCount += PlainCard(before[slot]) == arranged[slot];
        // With 26 seconds a step is 2 seconds: if slot 1 was right from the beginning, slot 3 is
        // due after 2 * (3 - 1) = 4. The time runs on while auto play is off, so overdue slots are
        // filled without a wait once it is on again.
        const auto due = [&] {
            // A limit 10 seconds away leaves 8 for all slots, a passed one 0, and kNever leaves
            // the full `seconds`.
            const double all = std::clamp<double>(table.makeEnds - kSpare - begun, 0, seconds);
            return begun + all / kSlots * (slot - AutoCount);
        };
        while (!table._bAuto || Clock::Real() < due()) co_await NextFrame();
        const auto from = static_cast<int>(placeOf(arranged[slot]));
        // placeOf gives 13 for a card that isn't in the hand, and `At(0, 13)` would be the first
        // card of seat 1.
        if (from < kSlots && from != slot) SwitchCard(from, slot);
    }
    co_await Seconds(0.3);
    if (table._bAuto) OnSeletDown();
}

void CardManager_05::OnSeletDown() {
    const auto own = Own();
    if (!AreDealt(own)) return;
    // Kept for `OnConfirmed`, because the player can still exchange cards until the answer comes.
    sent_ = own;
    TimeContainer::Clear(Timers_05::kFakeMove);
    S_36_SETJOKBO{.nOVER = 0, .lCARDS = BoardCards(own)}.send();
    Announce(ArrangementSent{});
}

void CardManager_05::OnConfirmed() {
    StopAuto();
    settling_.Stop();
    CardClickReset();
    for (int slot = 0; slot < static_cast<int>(sent_.size()); ++slot) At(0, slot).Show(sent_[slot]);
    UpdateRuleCheck();
    SetPlayerCardCol(false);
}

void CardManager_05::ResultCardinfo() const {
    const auto own = Own();
    if (AreDealt(own)) S_36_CARDINFO{.nSTEP = static_cast<int>(Susun().gStep), .lCARD = BoardCards(own)}.send();
}

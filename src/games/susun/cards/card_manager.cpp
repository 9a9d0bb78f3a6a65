/*
 * Holds the 52 card objects, 13 for each of four seats, and takes them through a hand: `CardShare`
 * deals, `ScaleUp` and `BeginArranging` open the player's arranging screen, and
 * `PlayerCardScaleDown` returns the cards to the seat. `ReconnectCardSet` and `PutAtSeat` produce
 * the same situations without flights. The player's input and the final rule check depend on
 * arranging_, which is true between the opening and the return. Meanwhile `FakeMoves` keeps a
 * routine running for another seat that exchanges its card backs.
 */
#include "games/susun/cards/card_manager.h"

#include <algorithm>

#include "engine/base/random.h"
#include "games/susun/table_sounds.h"
#include "games/susun/timers.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"

// Deals the cards, opens the arranging screen, and brings the player's cards back from it.

void CardManager_05::Build() {
    Instance = this;
    std::array<Ref<Object>, 2> layers{Layer({}, TableLayer::kFlyingCards)->object,
                                      Layer({}, TableLayer::kCards)->object};
    {
        const auto in = In(layers[0].get());
        m_sprCardBackImage = Image(Vec2{129, -94}, "PLATE_DARK", {696, 526});
        m_sprCardBackImage->SetDepth(-1);
        m_sprCardBackImage->SetAlpha(0);
    }
    // Index i is seat * 13 + slot, the order that `At` relies on; seat 2, slot 4 is card 30. The
    // handlers pass i as a slot, which holds for seat 0, the one seat that `SetPlayerCardCol`
    // unlocks.
    for (int i = 0; i < Places_05::kSeats * kSlots; ++i) {
        const auto in = In(layers[i < kSlots ? 0 : 1].get());
        Card_05* card = Group({}, "Card" + std::to_string(i + 1))->Add<Card_05>(i);
        cards_.push_back(card);
        card->onTap = [this, i] { Tap(i); };
        card->onLift = [this, i] { PickUp(i); };
        card->onDrag = [this, i](Vec2 moved) { Drag(i, moved); };
        card->onDrop = [this, i] { Drop(i); };
    }
}

std::vector<int> CardManager_05::Own() const {
    std::vector<int> own;
    for (int slot = 0; slot < kSlots; ++slot) own.push_back(At(0, slot).nCardValue);
    return own;
}

int CardManager_05::Faced(int card) {
    const int suit = (card - 1) / 13;
    // A suit is 13 numbers starting with its ace, so card 27 is the ace of suit 2. `InDeck` is
    // tested first, because other values could index outside jackpotAces.
    return InDeck(card) && card % 13 == 1 && Susun().jackpotAces[suit] ? kJackpotAces + suit : card;
}

void CardManager_05::GameAllReset() {
    StopAll();
    CardClickReset();
    for (const auto& card : cards_) card->Park();
    m_sprCardBackImage->SetAlpha(0);
    arranging_ = false;
    // Otherwise `OnConfirmed` could bring back cards of the last hand.
    sent_.clear();
}

// Once the arrangement is confirmed, the cards stay locked.
void CardManager_05::SetPlayerCardCol(bool enable) {
    for (int slot = 0; slot < kSlots; ++slot) At(0, slot).EnableTouch(enable && !Susun().recJokbo);
}

void CardManager_05::FaceAces(const std::array<bool, 4>& suits) {
    for (const auto& card : cards_)
        for (int suit = 0; suit < 4; ++suit)
            if (suits[suit] && card->nCardValue == suit * 13 + 1) card->Show(kJackpotAces + suit);
}

Routine CardManager_05::CardShare(std::vector<int> seats, std::vector<int> own) {
    constexpr float kRound = 0.08f, kGrows = 0.3f;
    const GroupTimers timer(Timers_05::kDivideList);
    // Without a full hand the player just watches: all cards are dealt as backs, and no arranging
    // follows.
    const bool told = own.size() == kSlots;
    Running last;  // the last card of the first seat, which takes longest if it is the player's own and turns over
    int dealt = 0;
    for (int slot = 0; slot < kSlots; ++slot) {
        for (const int seat : seats) {
            if (dealt++ % 2 == 0) Announce(SOUNDIDX_05::GS_E_CARD_LOW);
            const float scale = seat ? Places_05::kOtherScale : 1;
            const int card = told && seat == 0 ? Faced(own[slot]) : kFaceDown;
            const Running flying = At(seat, slot).Deal(Places_05::Card(seat, slot), scale, card, timer);
            // The caller sorts the seats, so the player's seat 0 comes first if it takes part.
            if (seat == seats.front()) last = flying;
        }
        co_await Delay(timer(kRound));
    }
    if (last) co_await last;
    if (!told) co_return;
    co_await Delay(timer(0.4f));
    ScaleUp(timer);
    co_await Delay(timer(kGrows));
    // The flights of `ScaleUp` last as long as the delay; one more frame lets them end before
    // touch is unlocked.
    co_await NextFrame();
    BeginArranging();
}

void CardManager_05::ScaleUp(const GroupTimers& timer) {
    for (int slot = 0; slot < kSlots; ++slot)
        At(0, slot).Move(Places_05::Arranging(slot), Places_05::kArrangeScale, timer(0.3f));
    CC::AlphaTween(m_sprCardBackImage, 0, 0.85f, timer(0.6f));
}

void CardManager_05::BeginArranging() {
    // Set first, because `UpdateRuleCheck` does nothing without it.
    arranging_ = true;
    SetPlayerCardCol(!Susun()._bAuto);
    UpdateRuleCheck();
}

void CardManager_05::ReconnectCardSet(const std::vector<int>& own) {
    for (int slot = 0; slot < kSlots; ++slot) {
        At(0, slot).Place(Places_05::Arranging(slot), Places_05::kArrangeScale);
        At(0, slot).Show(slot < static_cast<int>(own.size()) ? Faced(own[slot]) : kFaceDown);
    }
    m_sprCardBackImage->SetAlpha(0.85f);
    BeginArranging();
}

void CardManager_05::PutAtSeat(int seat, const std::vector<int>& cards) {
    for (int slot = 0; slot < kSlots; ++slot) {
        At(seat, slot).Place(Places_05::Card(seat, slot), seat ? Places_05::kOtherScale : 1);
        const int card = slot < static_cast<int>(cards.size()) ? cards[slot] : kFaceDown;
        At(seat, slot).Show(InDeck(card) ? Faced(card) : kFaceDown);
    }
    // For the player's own seat this also ends the arranging.
    if (seat) return;
    arranging_ = false;
    SetPlayerCardCol(false);
    m_sprCardBackImage->SetAlpha(0);
}

Routine CardManager_05::PlayerCardScaleDown(std::vector<int> confirmed) {
    const GroupTimers timer("CardScaleDown");
    StopAuto();
    // Runs while arranging_ is still true, the condition for putting a dragged card home.
    CardClickReset();
    arranging_ = false;
    SetPlayerCardCol(false);
    // An incomplete or invalid list is ignored, and the cards keep the order they show.
    if (confirmed.size() == kSlots && std::ranges::all_of(confirmed, InDeck))
        for (int slot = 0; slot < kSlots; ++slot) At(0, slot).Show(Faced(confirmed[slot]));
    for (int slot = 0; slot < kSlots; ++slot) {
        At(0, slot).SetTintColor({});
        At(0, slot).Lift(false);  // auto play may just be moving the card
        At(0, slot).Move(Places_05::Card(0, slot), 1, timer(0.3f));
    }
    // The fade outlasts the flights of 0.3 seconds, so waiting for it covers both.
    co_await CC::AlphaTween(m_sprCardBackImage, 0, timer(0.5f));
}

void CardManager_05::FakeMoves(int seat, bool on) {
    // Callers may pass all seats, including the player's own, which is skipped here.
    if (seat <= 0 || seat >= Places_05::kSeats) return;
    if (fake_[seat]) {
        fake_[seat].Stop();
        TimeContainer::Clear(Timers_05::kFakeMove);
        // Stopping can catch two cards halfway, so the whole hand is put straight.
        for (int slot = 0; slot < kSlots; ++slot)
            At(seat, slot).Place(Places_05::Card(seat, slot), Places_05::kOtherScale);
    }
    if (on) fake_[seat] = Start(OtherUserCardFake(seat));
}

// Exchanges two card backs now and then. Both jump back to their own slots afterwards, which nobody notices because
// they look alike.
Routine CardManager_05::OtherUserCardFake(int seat) {
    while (true) {
        co_await Seconds(1 + Random(2));
        const int a = Random(kSlots), b = Random(kSlots);
        // Waits anew, since a slot can't change places with itself.
        if (a == b) continue;
        Announce(FarSound_05{SOUNDIDX_05::GS_E_CARD});
        const TimeContainer t(Timers_05::kFakeMove, 0.2f), other(Timers_05::kFakeMove, 0.2f);
        At(seat, a).Move(Places_05::Card(seat, b), Places_05::kOtherScale, t);
        co_await At(seat, b).Move(Places_05::Card(seat, a), Places_05::kOtherScale, other);
        co_await NextFrame();
        for (const int slot : {a, b}) At(seat, slot).Place(Places_05::Card(seat, slot), Places_05::kOtherScale);
    }
}

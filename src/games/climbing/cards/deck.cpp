/*
 * Makes the 52 cards once and then reuses them for every deal and lookup. DivideStart stops an
 * earlier deal, resets the cards and starts Deal, which runs the flights to the seats beside a
 * deck of dummy cards that grows and shrinks. The hands decide which cards fly, so they must be
 * filled before the deal starts. DivideEnd, which the derived class supplies, runs after the
 * flights and the deck have finished.
 */
#include "games/climbing/cards/deck.h"

#include <algorithm>

#include "games/climbing/sounds.h"
#include "games/table/room/input_queue.h"
#include "ui/anim/over.h"

namespace {

constexpr size_t kBlock = CardHand::kMost;

// Returns a separate timer that has run just as long.
TimeContainer Like(const TimeContainer& t) {
    TimeContainer own(t->_id, t->time);
    // Carries over the time that has already passed, so that a timer that is half done goes on
    // from there instead of from zero.
    own->t = t->t;
    return own;
}

}  // namespace

// The routines already run side by side, so waiting for them in turn takes only as long as the
// slowest. The list is taken by value, because it has to live as long as this routine waits.
Routine Deck::AllOf(std::vector<Running> all) {
    for (const Running& one : all)
        if (!one.Done()) co_await one;
}

void Deck::Build() {
    object->Add<InputQueue>();
    auto* positions = object->Add<ClimbingPositions>();
    for (int seat = 0; seat < ClimbingPositions::kSeats; ++seat) hands[seat].pos = seat;
    for (size_t k = 0; k < kDeck; ++k) {
        // Thirteen cards in a row belong to one seat, so card 30 hangs under seat 30 / 13 = 2.
        const size_t seat = k / kBlock;
        Card* card = MakeCard("card" + std::to_string(k), positions->P_Seat[seat].get());
        card->playerPos = static_cast<int>(seat);
        lCard.push_back(card);
    }
    // Dummy also makes the numbers below the one it is asked for, so this creates all 52.
    Dummy(kDeck - 1);
}

// Cards that a seat holds keep their rank and suit, because they may be about to be dealt.
void Deck::ClearAllCard() {
    for (size_t k = 0; k < lCard.size(); ++k) {
        Card& card = *lCard[k];
        const bool own = k < kBlock;
        card.Park();
        hands[k / kBlock].FindIndex(&card) < 0 ? card.Blank() : card.Cover();
        card.EnableCollider(false);
        card.fTargetScale = own ? 1 : 0.6f;
        card._nLayer = static_cast<int>(k % kBlock);
        card.spr->SetSize(114, 157);
        // The depth falls through the whole deck, from 43 for card 0 to -8 for card 51, while the
        // layer starts again at 0 for each seat.
        card.SetDepth(43 - static_cast<int>(k));
        card.sprShadow->object->SetLocalScale({card.fTargetScale, card.fTargetScale, 1});
    }
    table.JPCardList.clear();
}

Card* Deck::MakeCard(const std::string& name, Object* parent) {
    auto* card = Object::Make(name, parent)->Add<Card>();
    card->EnableCollider(false);
    return card;
}

Card* Deck::Dummy(size_t number) {
    while (lDummy.size() <= number) {
        const auto k = static_cast<int>(lDummy.size());
        lDummy.push_back(MakeCard("DummyCard" + std::to_string(k), ClimbingPositions::Instance->P_Dummy.get()));
        lDummy.back()->SetDepth(k);
    }
    return lDummy[number].get();
}

void Deck::ClearDummyCard() {
    // SetDeck must stop first, or it would go on showing and parking the dummies that fade here.
    deck_.Stop();
    for (const auto& card : lDummy)
        if (card->object->LocalPosition() != Card::kParked) card->AlphaOnOff(false, card->Timer(0.3f));
}

Running Deck::DivideStart(int nUserCnt, float time, float delay) {
    // The deck's routine was started on its own, so it is stopped separately from the deal that
    // waits for it.
    dealing_.Stop();
    deck_.Stop();
    ClearAllCard();
    Announce(CardSound::GS_CARDSUFFLE);
    return dealing_ = Start(Deal(nUserCnt, time, delay));
}

// Returns the seats, beginning with the one that leads if that is known.
std::vector<int> Deck::DealOrder() const {
    if (table.CheckDuel) return table.sunIdx == 2 ? std::vector{2, 0} : std::vector{0, 2};
    // An unknown leader (-1) counts as seat 0, and the clamp keeps the divisor below from being 0.
    // With four players and leader 3 the order is 3, 0, 1, 2.
    const int seats = std::clamp(table.nMaxPeople, 1, ClimbingPositions::kSeats), first = std::max(table.sunIdx, 0);
    std::vector<int> order(seats);
    for (int i = 0; i < seats; ++i) order[i] = (first + i) % seats;
    return order;
}

Routine Deck::Deal(int nUserCnt, float time, float delay) {
    constexpr float kDeckTime = 0.3f;
    const float circuit = delay * static_cast<float>(nUserCnt);
    std::vector<Running> flights{deck_ = Start(SetDeck(kDeckTime, circuit))};
    float wait = kDeckTime;
    for (const int seat : DealOrder()) {
        const CardHand& hand = hands[seat];
        if (hand.szID.empty()) continue;
        // A seat's cards leave one circuit apart. With four players and a delay of 0.05 a circuit
        // is 0.2 s, so the second seat's third card leaves after 0.3 + 0.05 + 2 * 0.2 = 0.75 s.
        for (size_t j = 0; j < hand.lHand.size(); ++j)
            flights.push_back(hand.lHand[j]->move_divide(time, wait + circuit * static_cast<float>(j), seat == 0));
        wait += delay;
    }
    co_await AllOf(std::move(flights));
    if (const Running laid = DivideEnd()) co_await laid;
}

// Lets the deck grow, and then shrink while it is dealt.
Routine Deck::SetDeck(float fTime, float hidedelay) {
    constexpr size_t kCards = 13, kSteps = kCards - 2;  // the last two disappear together
    // hidedelay is the time of one circuit, so one card leaves the deck for each round that is
    // dealt.
    const TimeContainer grow("Divide", fTime), wear("Divide", hidedelay * kSteps);
    size_t shown = 0, gone = 0;
    const auto due = [](float share, size_t steps) {
        // One card is due at once. While the deck shrinks, half the time gives 1 + 5 = 6 cards,
        // the last moment before the end gives 11, and the end gives all 13.
        return share < 1 ? 1 + static_cast<size_t>(share * static_cast<float>(steps)) : kCards;
    };
    co_await Over(grow, [&](float share) {
        while (shown < due(share, kCards)) ShowInDeck(shown++);
    });
    co_await Over(wear, [&](float share) {
        while (gone < due(share, kSteps)) Dummy(kCards - ++gone)->Park();
    });
}

void Deck::ShowInDeck(size_t place) {
    Card* card = Dummy(place);
    card->Park();
    card->Blank();
    card->spr->SetSize(Card::kWidth, Card::kHeight);
    card->object->SetLocalScale({0.8f, 0.8f, 1});
    // The integer division lets two cards share a height, so the 13 cards rise only from -44 to
    // -32.
    card->object->SetLocalPosition({0, -44 + 2 * static_cast<float>(place / 2)});
    card->SetDepth(static_cast<int>(place) + 10);
}

Running Deck::GatherStart(float totalTime) {
    std::vector<Running> all;
    for (const auto& card : hands[2].lHand)
        all.push_back(card->GatherTarget(totalTime, ClimbingPositions::Instance->GetPos(2)->LocalPosition()));
    return Start(AllOf(std::move(all)));
}

void Deck::MoveSortOther(int pos, const CardRefs& cards) const {
    for (size_t i = 0; i < cards.size(); ++i) {
        const Vec3 at =
            ClimbingPositions::Instance->getCardPos(pos, static_cast<int>(i), static_cast<int>(cards.size()));
        cards[i]->set_Pos(at.x, at.y, -at.z);
    }
}

// An ace that shows its jackpot face is also found by its normal number.
Card* Deck::find_CardIdx(int idx) const {
    const auto found = std::ranges::find_if(lCard, [=](const auto& card) {
        return card->Face().InDeck() && (card->Idx() == idx || card->Face().Index() == idx);
    });
    return found == lCard.end() ? nullptr : found->get();
}

void Deck::SetCardValue(int value, size_t idx) {
    if (idx < kDeck) nCardValue[idx] = value;
}

// Places start with the value 0, so a search for 0 finds the first unmarked place. If several
// places have the value, the lowest one counts.
int Deck::GetCardValueToIdx(int value) const {
    const auto found = std::ranges::find(nCardValue, value);
    return found == nCardValue.end() ? -1 : static_cast<int>(found - nCardValue.begin());
}

// Each card gets its own pair of timers, so that the cards don't advance a shared one. Numbers
// that no card shows are skipped.
Running Deck::CheckPenalty(const HeldCards& cardList, PENALTY_COLOR color, TimeContainer delay, TimeContainer t) {
    std::vector<Running> changes;
    for (const int idx : cardList.idxs)
        if (Card* card = find_CardIdx(idx)) changes.push_back(card->ColorChange(color, Like(delay), Like(t)));
    return Start(AllOf(std::move(changes)));
}

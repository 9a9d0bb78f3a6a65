/*
 * Opens a hand card by card and counts its penalty points on the way. SpreadHand picks the
 * routine: the own hand is dealt out from a moving pile, and another seat's hand fans out along a
 * circle. In both, a face-down dummy covers the cards at first, and Count adds each card's points
 * once it has reached its place. The timer sets the actual length of every step.
 */
#include "games/climbing/shows/hand_spread.h"

#include "games/climbing/cards/card_manager.h"
#include "games/climbing/shows/result_penalty.h"
#include "games/climbing/sounds.h"

namespace {

constexpr int kFanDepth = 70;

// Lays a dummy card exactly over a card, face down.
Card& SetDummyCard(const Card& card) {
    constexpr size_t kBeyondTheDeck = 52;
    Card& dummy = *CardManager::Instance->Dummy(kBeyondTheDeck);
    dummy.Park();
    dummy.Blank();
    dummy.object->SetLocalPosition(card.object->LocalPosition());
    dummy.object->SetLocalAngles(card.object->LocalAngles());
    dummy.spr->SetSize(card.spr->Width(), card.spr->Height());
    dummy.SetDepth(card.spr->Depth() + 50);
    return dummy;
}

// Adds the card's points to the count.
void Count(const Card& card, size_t place) {
    constexpr int kSounds = 8, kLowTwo = 2;
    // The sound rises with each card up to the ninth, and later cards repeat that one.
    const int sound = static_cast<int>(CardSound::GS_COMBO_0) + std::min(static_cast<int>(place), kSounds);
    Announce(CardSound{sound});
    // A two counts 10 points and any other card 1, so three cards with one two among them make 12.
    const int points = card.get_NoT(false, false) == kLowTwo ? 10 : 1;
    ResultPenalty::Instance->PenaltyCount(points);
    ResultPenalty::Instance->PenaltyNumEff(points);
}

// The player's own hand is gathered in a pile, which moves to the right and leaves one card after the other behind.
Routine SpreadOwnHand(CardRefs hand, GroupTimers timer, SpreadPace pace) {
    const auto placeOf = [&](size_t j) {
        return ClimbingPositions::Instance->getCardPos(0, static_cast<int>(j), static_cast<int>(hand.size()));
    };
    Running turned;
    for (const auto& card : hand) {
        card->Move(placeOf(0), timer(0));
        turned = card->CardReverse(timer(pace.turn));
    }
    // All cards start turning together and take equally long, so waiting for the last one is
    // enough.
    if (turned) co_await turned;
    co_await Delay(timer(pace.rest));
    Card& pile = SetDummyCard(*hand.front());
    // Above the whole fan, whose depths run from 70 to 82 with 13 cards.
    pile.SetDepth(100);
    for (size_t j = 0; j < hand.size(); ++j) {
        hand[j]->objIdx = Card::kFree;
        hand[j]->SetDepth(kFanDepth + static_cast<int>(j));
        // Card j and all those after it move to place j together. At j = 3, cards 0 to 2 stay
        // behind where they are, and the rest travel on under the pile.
        for (size_t k = j; k < hand.size(); ++k) {
            hand[k]->CardSpriteOpen();
            hand[k]->Move(placeOf(j), timer(pace.card));
        }
        pile.Move(placeOf(j), timer(pace.card));
        co_await Delay(timer(pace.card));
        Count(*hand[j], j);
    }
    pile.AlphaOnOff(false, timer(0.5f));
    // Nothing waits for the pile's exit, so the routine ends while it is still fading.
    pile.Move(pile.object->LocalPosition() + Vec3{50, 0}, timer(0.5f));
}

// Opens the opponent's gathered hand into a fan around the seat.
Routine SpreadOtherHand(CardRefs hand, int seat, GroupTimers timer, float card) {
    // The same angle at which CardPlayer's GatherCards leaves the pile of seat 2.
    constexpr float kGathered = 270;
    const ClimbingPositions& positions = *ClimbingPositions::Instance;
    const Vec3 center = positions.GetPos(seat)->LocalPosition();
    Card& back = SetDummyCard(*hand.front());
    for (size_t j = 0; j < hand.size(); ++j) {
        hand[j]->SetAngle(-kGathered);
        // The first card lies on top here, since it is the first to leave the stack.
        hand[j]->SetDepth(kFanDepth - static_cast<int>(j));
        hand[j]->CardSpriteOpen();
    }
    back.AlphaOnOff(false, timer(0.5f));
    if (const Running lifted = back.SetPos(360, timer(0.5f), center, kGathered)) co_await lifted;
    float angle = kGathered;
    for (size_t j = 0; j < hand.size(); ++j) {
        // The places are those of a full fan of 13, taken from the last one: card 0 goes to place
        // 12, card 1 to 11. A hand of 5 fills 12 to 8. `before` is the angle where the stack
        // stands now, from which this card sets off.
        const float before = std::exchange(angle, positions.getCardPos(seat, 12 - static_cast<int>(j), 13).z);
        if (const Running opened = hand[j]->SetPos(angle, timer(card / 2), center, before)) co_await opened;
        const Vec3 at = Card::OnCircle(center, angle);
        // The cards still to come jump to the place just reached, so that the next one starts from
        // there.
        for (size_t k = j + 1; k < hand.size(); ++k) hand[k]->set_Pos(at.x, at.y, -angle);
        co_await Delay(timer(card / 2));
        Count(*hand[j], j);
    }
}

}  // namespace

// The hand must hold at least one card, as both routines read its front. It is taken by value and
// moved on, so the routine keeps its own list while it runs.
Routine SpreadHand(CardRefs hand, int seat, GroupTimers timer, SpreadPace pace) {
    return seat == 0 ? SpreadOwnHand(std::move(hand), timer, pace)
                     : SpreadOtherHand(std::move(hand), seat, timer, pace.card);
}

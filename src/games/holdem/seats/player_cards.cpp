/*
 * Places and turns the cards of a seat and shows the label that names their hand. CardPose decides
 * where each card belongs, and ReSetCard, ResetPos and ResultCardOpen fly the cards there. Its
 * answer depends on bCardOpen, so that flag has to be set before the cards are sent off.
 * SetJokboLabel puts the label between the resting places of the first and last card, and for the
 * player's own hand goes on to WinLabelEffShow, which remembers in nBeforeMyJokbo what has been
 * announced.
 */
#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "games/holdem/cards/card_manager.h"
#include "games/holdem/cards/hand_reading.h"
#include "games/holdem/cards/holdem_state.h"
#include "games/holdem/cards/position_manager.h"
#include "games/holdem/seats/player.h"
#include "games/holdem/table_sounds.h"
#include "games/table/layers.h"
#include "protocol/room/holdem.h"
#include "ui/anim/ruvo.h"

// The cards of a seat and the name of their hand.

namespace {

constexpr int kStrongest = 10;
constexpr float kSettle = 0.5f;

// Indexed by the rank of the hand, so the order matters. The last two ranks, 8 and 9, share one
// name.
constexpr LTEXTHOLDEMIDX kHands[] = {LTEXTHOLDEMIDX::T_JOKBO_TOP,       LTEXTHOLDEMIDX::T_JOKBO_ONEPAIR,
                                     LTEXTHOLDEMIDX::T_JOKBO_TWOPAIR,   LTEXTHOLDEMIDX::T_JOKBO_TRIPLE,
                                     LTEXTHOLDEMIDX::T_JOKBO_STRAIGHT,  LTEXTHOLDEMIDX::T_JOKBO_FLUSH,
                                     LTEXTHOLDEMIDX::T_JOKBO_FULLHOUSE, LTEXTHOLDEMIDX::T_JOKBO_POKER,
                                     LTEXTHOLDEMIDX::T_JOKBO_SF,        LTEXTHOLDEMIDX::T_JOKBO_SF};

std::string HandName(int rank) {
    // A rank outside the table gives an empty name, which makes SetJokboLabel hide the label.
    return rank >= 0 && rank < static_cast<int>(std::size(kHands)) ? TextOf(kHands[rank]) : "";
}

}  // namespace

void Player_03::BuildLabel() {
    sprJokboLabelBack = Layer({}, TableLayer::kMarks, 1)->object;
    const auto in = In(sprJokboLabelBack.get());
    for (auto& coat : jokboPlate_)
        coat = Image({}, "PLATE_DARK", {132, 34});  // two plates, so that cards shine through less
    lbJokboLabel = Text({}, 116, {}, {20, Style::kGold, "bold"});
    sprJokboLevel = BarAt({0, -16}, {116, 12}, "BAR_FILL_GOLD");
    c_WinParticle = Group({})->Add<HandSparks_03>(80.f);
    HideJokboLabel();
    InEveryLanguage([this] {
        // A text given through SetHandText is left alone when the language changes, because just
        // the names from the table can be looked up again.
        if (handText_.empty()) lbJokboLabel->SetText(HandName(nMyJokbo));
    });
}

Card_03::Pose Player_03::CardPose(size_t order) const {
    constexpr float kLean = 7.5f, kStep = 20;
    const auto at = static_cast<float>(order);
    // Counts at least two cards, so that the first card dealt already lies where it will lie in a
    // pair.
    const auto last = static_cast<float>(std::max<size_t>(cards.size(), 2) - 1);
    const Vec2 anchor = PositionManager_03::GetCardPos(nPosNum);
    if (IsMe()) return {anchor + Vec2{at * 2 * kStep, 0}, Card_03::kOwn};
    if (bCardOpen)
        return {PositionManager_03::GetOpenCardPos(nPosNum, std::max<size_t>(cards.size(), 2), order), Card_03::kOpen};
    if (PositionManager_03::IsCardPosPlus(nPosNum)) return {anchor + Vec2{at * kStep, 0}, Card_03::kSmall, -kLean * at};
    // Here the last card lies on the anchor and the others fan out to the left. Of three cards,
    // the first lies 40 to the left and leans 15 degrees, the second 20 and 7.5. On the seats
    // above it is the first card that lies on the anchor.
    return {anchor - Vec2{(last - at) * kStep, 0}, Card_03::kSmall, kLean * (last - at)};
}

void Player_03::TakeCard(Card_03* card) { cards.emplace_back(card); }

std::vector<int> Player_03::CardValues() const {
    std::vector<int> values;
    for (const auto& card : cards) values.push_back(card->nCardValue);
    return values;
}

void Player_03::LiftCard() {
    lifted_ = true;
    // Needs at least one card, since back() of an empty list is undefined.
    cards.back()->Lift();
}

void Player_03::ReSetCard() {
    // Clears the mark while testing it, so a call without a lifted card moves nothing.
    if (!std::exchange(lifted_, false)) return;
    for (size_t order = 0; order < cards.size(); ++order) cards[order]->Fly(CardPose(order), kSettle);
}

Routine Player_03::ResetPos(float WaitTime, Vec2 tempVector) {
    constexpr Vec2 kAbove{0, 10}, kAside{-10, 0};
    co_await Seconds(WaitTime);
    // The hand may have changed during the wait, and the code below reaches for exactly two cards.
    // The same test is repeated after the second wait.
    if (cards.size() != 2) co_return;
    // The first card starts off shifted by tempVector and ends in its normal place. The second one
    // ends shifted, and is brought on by SlideDummyActionOn once both have settled.
    const Card_03::Pose first = CardPose(0), second{CardPose(1).at + tempVector, CardPose(1).scale, CardPose(1).angle};
    cards[0]->Deal(first.at + tempVector + kAside, first, kSettle);
    cards[1]->Deal(second.at + kAbove, second, kSettle);
    co_await Seconds(kSettle);
    if (cards.size() == 2) cards[1]->SlideDummyActionOn();
}

void Player_03::ResultCardOpen() {
    if (bCardOpen || bFold) return;
    // Set before CardPose is asked below, which then returns the open places. It also keeps a
    // second call from opening the hand again.
    bCardOpen = true;
    HideBetSign();
    if (IsMe()) return MyCardSprOpen();
    Announce(SOUNDIDX_03::GS_OTHERCARDOPEN);
    for (size_t order = 0; order < cards.size(); ++order) {
        cards[order]->SetOrder(100 + static_cast<int>(order));
        cards[order]->Fly(CardPose(order), 0.3f, true);
    }
    // The flight takes 0.3 seconds, so the name appears after the cards have arrived.
    Later(0.6, CALL(SetJokboLabel, false));
}

void Player_03::MyCardHideOnoff(bool hide) {
    for (const auto& card : cards) card->SetSprHide(hide);
    // Showing the cards again does not bring the label back. Whoever calls this with false has to
    // see to that.
    if (hide) HideJokboLabel();
}

void Player_03::MyCardSprOpen() {
    for (const auto& card : cards) card->CardSpriteOpen();
}

void Player_03::SetCardShade(Card_03::Shade shade) {
    for (const auto& card : cards) card->SetSprShade(shade);
}

void Player_03::SetHandText(const std::string& text) { handText_ = text; }

void Player_03::SetJokboLabel(bool bHand) {
    if (cards.size() < 2) return;
    const Card_03::Pose first = cards.front()->Rest(), last = cards.back()->Rest();
    const float low = Card_03::kHeight * 0.23f * first.scale;
    const Vec2 middle = (first.at + last.at) * 0.5f;
    // The cards are placed on the table but the label relative to the seat, so the seat's position
    // is taken off. The label ends up 5 below a line at 23 percent of the scaled card height under
    // the middle.
    sprJokboLabelBack->SetLocalPosition(middle - PosOf(nPosNum) - Vec2{0, low + 5});
    const bool appears = !sprJokboLabelBack->ActiveSelf();
    sprJokboLabelBack->SetActive(true);
    // Grows just when it was hidden before, so a change of name on a visible label does not make
    // it pop up again.
    if (appears) Start(RuvoCoroutines::ScaleChange(sprJokboLabelBack, true, 0, 1, 0.4f, true, false, false));
    for (const auto& coat : jokboPlate_) coat->SetHeight(IsMe() ? 60 : 34);
    lbJokboLabel->object->SetLocalPosition(Vec2{0, IsMe() ? 10.f : 1.f});
    sprJokboLevel->object->SetActive(IsMe());
    sprJokboLevel->SetValue(static_cast<float>(nMyJokboLevel) / kStrongest);
    // Forgetting the given text hands the label back to the name table, also for later changes of
    // language.
    if (!bHand) handText_.clear();
    lbJokboLabel->SetText(bHand ? handText_ : HandName(nMyJokbo));
    if (lbJokboLabel->Text().empty()) return HideJokboLabel();
    if (!bHand && IsMe()) WinLabelEffShow();
}

// Makes the name of the player's hand blink, from a pair on. From three of a kind on, each better hand also gets a
// voice and sparks.
void Player_03::WinLabelEffShow() {
    if (nMyJokbo > 0)
        Start(RuvoCoroutines::ColorRGBChangeLoop(lbJokboLabel, 255, 255, 192, 255, 0, 255, false, true, true, 0.15f,
                                                 0.15f, false, 7));
    // nBeforeMyJokbo holds the best rank announced so far: after a 5, another 5 stays silent and a
    // 6 speaks. The blinking above is not held back by this.
    if (nMyJokbo < static_cast<int>(JOKBO1_03::TRIPLE) || nBeforeMyJokbo >= nMyJokbo) return;
    nBeforeMyJokbo = nMyJokbo;
    Announce(HandVoice{nMyJokbo, nSex});
    c_WinParticle->Play(nMyJokbo, TopOfHand());
}

// Collects the cards marked as part of the hand, first from the board and then from the player's
// cards, last one first, and lets TopCard choose among them.
int Player_03::TopOfHand() const {
    std::vector<int> marked;
    const auto add = [&](const auto& all) {
        for (const auto& card : all)
            if (card->bJokboCard) marked.push_back(card->nCardValue);
    };
    add(CardManager_03::Instance->CenterCardInfo);
    add(std::vector(cards.rbegin(), cards.rend()));
    return TopCard(marked);
}

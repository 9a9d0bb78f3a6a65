/*
 * Shows one card and animates it with two independent routines: moving_ for flights, bobbing and
 * leaving, and turning_ for the turn to the face. A new movement stops the previous one, and pose_
 * already holds the goal while the card is still on its way. opens_ remembers that a flight should
 * end with a turn, even if another flight replaces it. EndPos or the end of Collect returns the
 * card to its blank state off the table.
 */
#include "games/holdem/cards/card.h"

#include <cmath>

#include "games/holdem/cards/holdem_state.h"
#include "protocol/room/holdem.h"
#include "ui/anim/ruvo.h"
#include "ui/widgets/card_sprite.h"

namespace {

constexpr Vec2 kAway{2000, 2000};
constexpr const char* kBack = "53";
constexpr Color kHandTint = Color::Hex(0xB2E5FF);

// Moves fast at first: three quarters of the way in half the time.
float Eased(float share) { return share / 2 + std::min(2 * share, 1.f) / 2; }

}  // namespace

void Card_03::Build() {
    sprMySpr = object->Add<CardSprite>("CardsSpadeFirst");
    sprDummySlide = Image({-5, -20}, "CARD_GLOW", {}, "Holdem");
    sprDummySlide->SetTint({});
    sprWinEff = Image({}, "CARD_GLOW", {}, "Holdem");
    EndPos();
}

std::string Card_03::Face() const {
    if (nCardValue < 1 || nCardValue > 52) return kBack;
    // Each suit has 13 values in a row, starting with its ace. Card 14 is the ace of suit 2, so it
    // shows "14", or "56" if that suit's jackpot face is on.
    const int suit = (nCardValue - 1) / 13 + 1;
    const bool jackpot = nCardValue % 13 == 1 && Holdem().jackpotAces[suit];
    return std::to_string(jackpot ? 54 + suit : nCardValue);
}

void Card_03::CardSpriteOpen() {
    opens_ = false;
    sprMySpr->SetSprite(Face());
}

void Card_03::Cover() { sprMySpr->SetSprite(kBack); }

bool Card_03::IsOpen() const { return sprMySpr->SpriteName() != kBack; }

void Card_03::Stand(const Pose& pose) {
    object->SetLocalPosition(pose.at);
    object->SetLocalScale({pose.scale, pose.scale, 1});
    object->SetAngleZ(pose.angle);
}

void Card_03::Put(Pose pose) {
    moving_.Stop();
    // A flight that is cut short can no longer turn the card on arrival, so a promised face is
    // shown now.
    if (std::exchange(opens_, false)) CardSpriteOpen();
    pose_ = pose;
    Stand(pose);
}

void Card_03::Fly(Pose to, float seconds, bool opens) {
    // Reads the height for the scale, because Turn squeezes the width.
    const Pose from{object->LocalPosition(), object->LocalScale().y, object->AngleZ()};
    // A second flight without `opens` must not cancel the turn that the first one promised.
    opens_ = opens_ || opens;
    pose_ = to;
    moving_.Stop();
    moving_ = Start(Travel(from, to, seconds, 0));
}

void Card_03::Deal(Vec2 from, Pose to, float seconds) {
    constexpr float kHalfTurn = 180;
    opens_ = false;
    pose_ = to;
    moving_.Stop();
    moving_ = Start(Travel({from, to.scale}, to, seconds, kHalfTurn));
}

Routine Card_03::Travel(Pose from, Pose to, float seconds, float turn) {
    // Takes the short way round: 350 degrees becomes -10, so a flight to 0 turns by 10 instead of
    // 350.
    if (from.angle > 180) from.angle -= 360;
    for (Progress passed{seconds}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        Stand({Mix(from.at, to.at, Eased(share)), Mix(from.scale, to.scale, share),
               Mix(from.angle - turn, to.angle, share)});
    }
    // Lands exactly on the goal, whatever share the last frame drew.
    Stand(to);
    if (std::exchange(opens_, false)) TurnOver();
}

void Card_03::TurnOver() {
    turning_.Stop();
    turning_ = Start(Turn());
}

Routine Card_03::Turn() {
    constexpr float kSeconds = 0.25f;
    for (Progress passed{kSeconds}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        // The face is swapped once the card has shrunk to its edge. The width factor is 0.5 at a
        // quarter of the time, 0 at half and 0.5 again at three quarters.
        if (share >= 0.5f) sprMySpr->SetSprite(Face());
        object->SetLocalScale({pose_.scale * std::abs(1 - 2 * share), pose_.scale, 1});
    }
    object->SetLocalScale({pose_.scale, pose_.scale, 1});
}

void Card_03::Lift() {
    moving_.Stop();
    moving_ = Start(Bob());
}

Routine Card_03::Bob() {
    constexpr float kLifted = 10, kSway = 2, kSpeed = 5;
    for (float time = 0;; time += Clock::Step()) {
        // Counts from pose_.at and not from the present place, so the card doesn't drift. It sways
        // between 8 and 12 above its rest and ends only when moving_ is stopped or replaced.
        object->SetLocalPosition(pose_.at + Vec2{0, kLifted + kSway * std::sin(time * kSpeed)});
        co_await NextFrame();
    }
}

void Card_03::SetSprShade(Shade shade) {
    constexpr float kLight[] = {1, 0.7f, 0.5f};
    const float light = kLight[shade];
    sprMySpr->SetTint({light, light, light});
}

// Tint and shade share the sprite's one colour, so taking the mark away also undoes any dimming.
void Card_03::JokboOnOff(bool on) {
    bJokboCard = on;
    if (on)
        sprMySpr->SetTint(kHandTint);
    else
        SetSprShade(kBright);
}

void Card_03::SetOrder(int order) {
    sprDummySlide->SetDepth(order - 1);
    sprMySpr->SetDepth(order);
    sprWinEff->SetDepth(order + 1);
}

// A card that lies face down doesn't glow, because that would give it away.
void Card_03::WinEffOnOff(bool bOnoff) {
    // Sets the mark even without a glow, so ClearHand still finds the card.
    bJokboCard = bOnoff;
    sprWinEff->SetAlpha(bOnoff && IsOpen());
}

void Card_03::SlideDummyActionOff() { Start(RuvoCoroutines::AlphaChange(sprDummySlide, false, 0.5f)); }

void Card_03::Collect(float seconds) {
    // Both routines must stop, or a turn could still change the face and scale while the card
    // fades.
    moving_.Stop();
    turning_.Stop();
    moving_ = Start(Leave(seconds));
}

Routine Card_03::Leave(float seconds) {
    constexpr float kDrift = 20;
    const Vec2 from = object->LocalPosition();
    // Fades from the present alpha, so a hidden card doesn't flash up.
    const float alpha = sprMySpr->Alpha();
    for (Progress passed{seconds}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        object->SetLocalPosition(from + Vec2{kDrift * share, 0});
        sprMySpr->SetAlpha(alpha * (1 - share));
    }
    Reset();
}

void Card_03::EndPos() {
    moving_.Stop();
    turning_.Stop();
    Reset();
}

// Leaves the routines alone, because Leave calls this from inside moving_; EndPos stops them
// first.
void Card_03::Reset() {
    nCardValue = 0;
    bWinCard = opens_ = false;
    JokboOnOff(false);
    Cover();
    SetSprHide(false);
    sprDummySlide->SetAlpha(0);
    sprWinEff->SetAlpha(0);
    pose_ = {kAway, kSmall};
    Stand(pose_);
}

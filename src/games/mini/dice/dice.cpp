/*
 * Drops a die that tumbles at random, turns it to the wanted side at the first landing, and
 * reports the number after one small hop.
 */
#include "games/mini/dice/dice.h"

#include "engine/device/audio.h"

namespace {

constexpr float kFloor = 0.5f, kAbove = 2.5f, kGravity = 30, kHop = 6;

Turn AnyTurn() {
    static std::mt19937 random{std::random_device{}()};
    std::uniform_real_distribution<float> part(-3, 3);
    return Turn::About({part(random), part(random), part(random)}, part(random));
}

}  // namespace

void Dice::Build() {
    die_.at = {0, kFloor, 0};
    picture_ = Group({})->Add<DicePicture>();
    picture_->SetDepth(NextDepth());
    picture_->dice = {&die_, 1};
}

void Dice::Throw(Answer<int> callback, int value) {
    callback_ = std::move(callback);
    value_ = value;
    die_.at.y = kAbove;
    die_.speed.y = 0;
    active = true;
}

void Dice::OnFrame() {
    if (!active && !hops_) return;
    die_.speed.y -= kGravity * Clock::Step();
    die_.at.y += die_.speed.y * Clock::Step();
    if (active) die_.turn = AnyTurn();
    if (die_.at.y <= kFloor) Land();
    picture_->Redraw();
}

void Dice::Land() {
    die_.at.y = kFloor;
    // The second landing ends the throw. hops_ is cleared before the callback runs, so the
    // callback may throw again.
    if (std::exchange(hops_, false)) return callback_(Number());
    active = false;
    hops_ = true;
    die_.turn = Turn::Between(Tumble::SideOf(value_), {0, 1, 0});
    // At a speed of 6 against a gravity of 30, the hop rises about 0.6 and lasts about 0.4
    // seconds.
    die_.speed.y = kHop;
    AudioClip::PlayOnce("DiceLand", Button::soundVolume);
}

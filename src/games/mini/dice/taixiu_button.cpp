/*
 * Shows the dice game's countdown and result on its entry button. SetResultNow jumps straight to
 * the final picture, while SetResult plays ShowResult as a routine that ends with the money
 * animation. Both stop a routine already running, as they share the same sprites.
 */
#include "games/mini/dice/taixiu_button.h"

namespace {

constexpr double kUnseen = 1.5;  // seconds until the animation begins
constexpr float kSmall = 0.68f;  // scale of the dice, except while they swell
constexpr Vec2 kDice[] = {{-32, 8}, {0, 8}, {32, 8}};

}  // namespace

void TaiXiuButton::Build() {
    EntryButton::Build();
    dice_ = Layer({0, 6});
    {
        const auto in = In(dice_->object);
        for (int i = 0; i < 3; ++i) Dice[i] = Image(kDice[i], "", {36, 36}, "Mini");
    }
    Result = Layer({0, -32}, 1)->object->Add<DiceResult>();
    Result->object->SetLocalScale({0.6f, 0.6f, 1});
    count_ = Layer({}, 2)->object->Add<MainCount>();
    count_->object->SetLocalScale({0.42f, 0.42f, 1});
    shaking_ = mainButton->object->Parent()->Add<ClipPlayer>();
    TaiXiuButton::ClearButton(false);
}

void TaiXiuButton::SetTime(int num) {
    count_->SetNumber(num);
    // Tested for equality, so the button shakes at ten seconds and not at each later one.
    if (num == 10) shaking_->Play("ShakeButton");
}

void TaiXiuButton::ShowDice(const std::array<int, 3>& dice, int score) {
    count_->Clear();
    for (int i = 0; i < 3; ++i) Dice[i]->SetSprite("dice_" + std::to_string(dice[i]));
    Result->SetNumber(score);
}

void TaiXiuButton::SetResultNow(const std::array<int, 3>& dice, int score) {
    showing_.Stop();
    ShowDice(dice, score);
    SkeletonAni->SetAlpha(0);
    dice_->SetAlpha(1);
    dice_->object->SetLocalScale({kSmall, kSmall, 1});
    Result->AlphaChange(1, 0.3f);
}

void TaiXiuButton::SetResult(const std::array<int, 3>& dice, int score) {
    showing_.Stop();
    showing_ = Start(ShowResult(dice, score));
}

Routine TaiXiuButton::ShowResult(std::array<int, 3> dice, int score) {
    co_await Seconds(kUnseen);
    // Fills in the dice and the total while their panels are still transparent; they appear after
    // the start animation.
    ShowDice(dice, score);
    SetAni("start", "start");
    co_await Seconds(2);
    SkeletonAni->SetAlpha(0);
    dice_->SetAlpha(1);
    dice_->object->SetLocalScale({0.6f, 0.6f, 1});
    Tween swell = Tween::Scale(dice_->object, {1, 1, 1}, 0.4f);
    swell.Then(Tween::Scale(dice_->object, {kSmall, kSmall, 1}, 0.2f));
    // The total waits until the dice have swollen to full size in 0.4 s and shrunk to 0.68 in 0.2
    // s.
    co_await swell.Finished();
    Result->AlphaChange(1, 0.3f);
    Result->Pulse();
    co_await Seconds(1.8);
    StartResultMoneyAni();
}

void TaiXiuButton::ClearButton(bool bZero) {
    EntryButton::ClearButton(bZero);
    // Stopped before hiding, or the routine would show the dice again later.
    showing_.Stop();
    dice_->SetAlpha(0);
    Result->AlphaChange(0, 0.2f);
}

/*
 * Shows a countdown with one or two digit sprites over a shade. SetNumber clears the old state
 * before each new number, and the last five seconds are red and spin into place.
 */
#include "games/mini/dice/main_count.h"

namespace {

constexpr float kTens = -29, kUnits = 29, kSeconds = 0.8f;  // kTens, kUnits: x of the two digits
constexpr int kLast = 5;

}  // namespace

void MainCount::Build() {
    Num10 = Image({}, "", {}, "Mini");
    Num1 = Image({}, "", {}, "Mini");
    shade_ = Image({}, "dice_shadow", {230, 170}, "Mini");  // darkens the dice below, so that the digits stand out
    shade_->SetDepth(0);
    shade_->SetAlpha(0);
}

void MainCount::ShowDigit(const Ref<Sprite>& digit, int value, float x, const char* ending) {
    digit->SetSprite("main_num_" + std::to_string(value) + ending);
    digit->MakePixelPerfect();
    digit->object->SetLocalPosition({x, 0});
}

void MainCount::SetNumber(int num) {
    if (num < 1) return Clear();
    const std::string red = "main_num_" + std::to_string(num) + "_r";
    // A repeated message for the same second must not restart the running animation.
    if (num <= kLast && mySequence.Playing() && Num1->SpriteName() == red) return;
    Clear();
    shade_->SetAlpha(1);
    num = std::min(num, 99);
    // 37 puts a 3 at -29 and a 7 at 29; a 7 alone stands in the middle. Numbers above 99 show as
    // 99.
    if (num > 9) ShowDigit(Num10, num / 10, kTens);
    ShowDigit(Num1, num % 10, num > 9 ? kUnits : 0, num <= kLast ? "_r" : "");
    if (num > kLast) return;
    Object* last = Num1->object;
    last->SetLocalAngles({0, 0, -40});
    last->SetLocalScale({2, 2, 1});
    Num1->SetAlpha(0);
    mySequence = Tween::Rotate(last, 0, kSeconds);
    mySequence.Beside(Tween::Scale(last, {1, 1, 1}, kSeconds)).Beside(Tween::Fade(Num1.get(), 1, kSeconds));
}

void MainCount::Clear() {
    // Killed first, or the tween would go on changing the values reset below.
    mySequence.Kill();
    shade_->SetAlpha(0);
    Num10->SetSprite("");
    Num1->SetSprite("");
    Num1->SetAlpha(1);
    Num1->object->SetLocalAngles({});
    Num1->object->SetLocalScale({1, 1, 1});
}

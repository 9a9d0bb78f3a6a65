/*
 * Shows an amount on a plate that rises, waits, may fly to a target and then fades, all as one
 * chained tween that Clear can stop at any point.
 */
#include "games/mini/payout.h"

#include "core/text/global_functions.h"

namespace {
constexpr int kHeight = 52, kNote = 24;  // height of the plate, and what the note below a win adds to it
constexpr int kDigit = 18;               // width that each digit or separator adds to the plate
}  // namespace

void Payout::Build() {
    panel_ = Layer({});
    panel_->SetAlpha(0);
    const auto in = In(panel_->object);
    plate_ = Image({-8, 0}, "PLATE_DARK", {160, kHeight});
    number_ = Group({})->Add<ImageNumber>();
    number_->InitImageNumber(true, UNIT_TYPE::USE_ALL, NUMBER_TYPE::DEFALUT);
    note_ = Text({-8, -30}, 150, winsNote_, {18, Style::kIvory, "bold"});
}

void Payout::Clear() {
    flight_.Kill();
    panel_->SetAlpha(0);
}

void Payout::Show(int64_t money, float stay, Call landed, std::optional<Vec2> to) {
    Clear();
    const int64_t gold = money / 100;
    Object* moving = panel_->object;
    moving->SetLocalPosition({});
    moving->SetLocalScale({1, 1, 1});
    number_->SetNumber(money, true);
    const int note = gold > 0 && !winsNote_.text.empty() ? kNote : 0;
    note_->object->SetActive(note > 0);
    plate_->SetHeight(kHeight + note);
    // The plate grows by 24 for the note and moves down by 12, so its upper edge stays in place.
    plate_->object->SetLocalPosition(Vec2{-8, -note / 2.f});
    // An amount of 1,234 gold has five characters, which makes the plate 84 + 90 = 174 wide.
    plate_->SetWidth(84 + kDigit * static_cast<int>(cGlobalFunctions::GetSeptString(std::abs(gold)).size()));
    if (gold != 0) {
        panel_->SetAlpha(1);
        flight_ = Tween::MoveBy(moving, {0, 50}, 0.5f);
        flight_.Then(Tween::Number(moving, 0, 0, stay, [](double) {}));
        if (to) flight_.Then(Tween::Move(moving, *to, 0.4f)).Beside(Tween::Scale(moving, {0.5f, 0.5f, 1}, 0.4f));
        flight_.Then(Tween::Fade(panel_.get(), 0, 0.2f));
    } else {
        // Nothing is shown for less than one gold, but the flight still lasts a second, so Flying
        // holds for that time and landed is called as for an amount.
        flight_ = Tween::Number(moving, 0, 0, 1, [](double) {});
    }
    flight_.Killed(landed);
}

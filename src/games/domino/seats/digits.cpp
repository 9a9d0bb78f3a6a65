#include "games/domino/seats/digits.h"

#include <algorithm>

#include "games/table/seat/winnings_seat.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

namespace {

// The end of a picture's name, by its character.
std::string Suffix(char character) {
    if (character == '+' || character == '-') return "10";
    if (character == '.') return "11";
    return std::string(1, character);
}

}  // namespace

// There are no pictures of a comma and a space.
std::string NumSet_37::GetMoneyString(int64_t money) {
    std::string text = SignedMoney(money);
    std::ranges::replace(text, ',', '.');
    std::erase(text, ' ');
    return text;
}

void NumSet_37::Build() {
    digits_ = Layer({});
    digits_->SetAlpha(0);
}

void NumSet_37::Clear() {
    StopAll();
    LastMoney = 0;
    digits_->SetAlpha(0);
}

void NumSet_37::Show(int64_t amount) {
    const bool points = kind_ == Kind::kPoints;
    const std::string font = points ? "result_num_" : amount < 0 ? "NUM_LOSE_" : "NUM_WIN_";
    const std::string text = points ? "x" + std::to_string(amount) : GetMoneyString(amount);
    const Vec2 size = points ? Vec2{50, 58} : Vec2{25, 39};
    const auto advance = [&](size_t k) -> float {
        if (points) return 31;
        return text[k] == '.' || (k + 1 < text.size() && text[k + 1] == '.') ? 12 : 17;
    };
    const auto in = In(digits_->object);
    while (glyphs_.size() < text.size()) glyphs_.push_back(Image({}, "", size, "Digits"));
    float span = 0;
    for (size_t k = 0; k + 1 < text.size(); ++k) span += advance(k);
    float x = std::clamp(-span / 2, left_, std::max(left_, right_ - span));
    for (size_t k = 0; k < glyphs_.size(); ++k) {
        glyphs_[k]->SetSprite(k < text.size() ? font + Suffix(text[k]) : "");
        if (k >= text.size()) continue;
        glyphs_[k]->object->SetLocalPosition({x, 0});
        x += advance(k);
    }
}

Routine NumSet_37::NumberSetImage(int64_t Num, bool Rolling, TimeContainer tc) {
    const int64_t from = std::exchange(LastMoney, Num);
    if (!Rolling) {
        Show(Num);
        co_await CC::AlphaTween(digits_, 0, 1, tc);
        co_return;
    }
    digits_->SetAlpha(1);
    co_await Over(tc, tc->time, [&](float share) { Show(Mix(from, Num, share)); });
}

/*
 * Draws a number as a row of digit sprites centred above a plate. NumberSetImage stores the new
 * target in LastMoney and then calls Show, either once before a fade or again and again while
 * counting. Show reuses the sprites of earlier numbers and adds more when the text is longer.
 */
#include "games/domino/seats/digits.h"

#include "core/text/tables/domino.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

void NumSet_37::Build() {
    digits_ = Layer({});
    const auto in = In(digits_->object);
    plate_ = Image({0, -8}, "PLATE_DARK", {110, 78});
    plate_->SetAlpha(0.8f);
    Text({0, -31}, 100, DOMINOLTEXTUIIDX::T_POINTS, {18, Style::kIvory, "bold"});
    digits_->SetAlpha(0);
}

void NumSet_37::Clear() {
    StopAll();
    LastMoney = 0;
    digits_->SetAlpha(0);
}

void NumSet_37::Show(int64_t points) {
    constexpr Vec2 kGlyph{43, 50};
    constexpr float kAdvance = 27, kAbove = 6;
    const std::string text = "x" + std::to_string(points);
    const auto in = In(digits_->object);
    while (glyphs_.size() < text.size()) glyphs_.push_back(Image({}, "", kGlyph, "Digits"));
    // Centres the row on x = 0: "x12" has three glyphs, so they stand at -27, 0 and 27.
    const float first = -kAdvance * static_cast<float>(text.size() - 1) / 2;
    for (size_t k = 0; k < glyphs_.size(); ++k) {
        glyphs_[k]->SetSprite(k < text.size() ? std::string("result_num_") + text[k] : "");
        glyphs_[k]->object->SetLocalPosition({first + kAdvance * static_cast<float>(k), kAbove});
    }
    plate_->SetWidth(static_cast<int>(kAdvance * static_cast<float>(text.size() + 1)));
}

Routine NumSet_37::NumberSetImage(int64_t Num, bool Rolling, TimeContainer tc) {
    // Takes the old target as the new one is stored. After Clear a count starts at 0.
    const int64_t from = std::exchange(LastMoney, Num);
    if (!Rolling) {
        Show(Num);
        co_await CC::AlphaTween(digits_, 0, 1, tc);
        co_return;
    }
    digits_->SetAlpha(1);
    co_await Over(tc, [&](float share) { Show(Mix(from, Num, share)); });
}

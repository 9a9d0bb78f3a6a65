/*
 * Shows an amount with a row of sprites that is built once and reused, placed from the right end
 * to the left. Roll lays out the text from TextOf and starts a Spin for one digit after another,
 * while separators appear at once. Hide ends the spins and clears the row for the next amount.
 */
#include "games/table/jackpot/gold_digits.h"

#include "core/text/global_functions.h"
#include "games/table/table_events.h"
#include "ui/anim/ruvo.h"

namespace {
constexpr size_t kDigits = 21;
constexpr float kDigit = 45, kBesideSeparator = 35, kUnit = 46;
constexpr float kHalf = 20.3f;  // half of a character's average width, separators included
}  // namespace

void GoldDigits::Build() {
    for (size_t i = 0; i < kDigits; ++i) lNum.push_back(Image({}, "NUM_0", {}, "Jackpot"));
    unit_ = Image({}, "NUM_WIN_G", {54, 72}, "Digits");
    Hide();
}

void GoldDigits::Hide() {
    StopAll();
    for (const auto& digit : lNum) digit->object->SetActive(false);
    unit_->object->SetActive(false);
}

// Amounts from 100 on are shown in hundreds, next to the gold unit: 1234567 becomes 12,345.
// Smaller ones stay as they are, next to the silver unit. A text that is too long loses its
// leading characters, because lNum has no more sprites.
std::string GoldDigits::TextOf(int64_t money) const {
    std::string text = cGlobalFunctions::GetSeptString(money < 100 ? money : money / 100);
    if (text.size() > kDigits) text.erase(0, text.size() - kDigits);
    return text;
}

Routine GoldDigits::Roll(int64_t money, float rollTime) {
    // The colour of the digits depends on silverBelow_, but the unit depends on the fixed limit of
    // 100, so the two can differ.
    const std::string text = TextOf(money), suffix = money < silverBelow_ ? "_S" : "";
    const size_t count = text.size();
    if (count == 0) co_return;
    // Separators count here but take no time below; the last wait makes up for them. With 12,345
    // and 6 seconds, five digits take one second each and one second remains.
    const float step = rollTime / static_cast<float>(count);
    float at = static_cast<float>(count) * kHalf - 20, left = rollTime;
    unit_->object->SetLocalPosition({at + kUnit, 0});
    unit_->SetSprite(money < 100 ? "NUM_WIN_S" : "NUM_WIN_G");
    unit_->object->SetActive(true);
    for (size_t k = 0; k < count; ++k) {
        const char sign = text[count - 1 - k];
        const Ref<Sprite> digit = lNum[k];
        digit->object->SetLocalPosition({at, 0});
        digit->object->SetActive(true);
        digit->SetSprite("NUM_,");
        const bool separator = sign == ',';
        // The spacing is narrower on both sides of a separator. Counted from the right, k = 3 is
        // the first separator and k = 2 the digit before it, hence the test for 2 in each group of
        // four.
        at -= separator || k % 4 == 2 ? kBesideSeparator : kDigit;
        if (separator) continue;
        // A spin lasts 90 percent of the step, so a digit comes to rest before the next one
        // starts.
        Start(Spin(digit, sign, suffix, step * 0.9f, k + 1 == count));
        co_await Seconds(step);
        left -= step;
    }
    co_await Seconds(left);
}

Routine GoldDigits::Spin(Ref<Sprite> digit, char last, std::string suffix, float time, bool leading) {
    int shown = 0;
    for (Progress passed{time}; !passed.Done(); co_await NextFrame()) {
        passed.Step();
        shown = (shown + 1) % 10;
        digit->SetSprite("NUM_" + std::to_string(shown) + suffix);
        // The sound comes with odd digits, so with every second picture.
        if (shown % 2) Announce(TableCue::kJackpotRoll);
    }
    // The spin can stop at any digit, so the real one is set at the end.
    digit->SetSprite(std::string("NUM_") + last + suffix);
    if (leading) Announce(TableCue::kJackpotLastRoll);
}

/*
 * Shows one signed amount, with an optional word, on a plate that fits its text. Show decides
 * whether to count or to write at once, and both ways end in Write, which redraws and resizes the
 * plate for the number it gets. `amount_` holds the final amount, not the one on the screen during
 * a count.
 */
#include "games/table/seat/outcome_plate.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "engine/motion/tween.h"
#include "games/table/on_screen.h"
#include "games/table/seat/winnings_seat.h"
#include "ui/money_roll.h"

namespace {
constexpr int kLeast = 100, kHeight = 46, kAround = 40, kBetween = 10;
}

void OutcomePlate::Build() {
    plate_ = Image({}, "OUTCOME_GAIN", {120, kHeight}, "Winner");
    const auto in = In(plate_->object);
    lbOutcome = Text({}, 400, {}, {28, {}, "bold"});
    lbOutcomeWord = Text({}, 240, {}, {20, Style::kIvory, "bold"});
    for (const auto& label : {lbOutcome, lbOutcomeWord}) label->SetFlow(Label::Flow::kFree);
    plate_->object->SetActive(false);
}

void OutcomePlate::Show(int64_t amount, const std::string& word, float seconds) {
    constexpr float kComes = 0.25f;
    if (amount == 0) return Hide();
    // A count that is cut short is followed by one from its final amount: after 300 and then 900,
    // it runs from 300 even if 300 was not reached yet. A hidden plate starts from 0.
    const int64_t before = IsShown() ? amount_ : 0;
    amount_ = amount;
    lbOutcomeWord->SetText(word);
    counting_.Stop();
    // Only a plate that was hidden pops up; one in view just changes its text.
    if (!IsShown()) {
        plate_->object->SetActive(true);
        plate_->object->SetLocalScale({0.4f, 0.4f, 1});
        Tween::Scale(plate_->object, {1, 1, 1}, kComes).With(Ease::kOutBack);
    }
    if (seconds > 0 && before != amount)
        counting_ = Start(RollMoney([this](int64_t money) { Write(money); }, before, amount, seconds));
    // No count was started, so the amount is written at once.
    if (!counting_) Write(amount);
}

void OutcomePlate::Hide() {
    counting_.Stop();
    amount_ = 0;
    plate_->object->SetActive(false);
}

// Writes the amount, fits the plate to the text, and keeps it on the screen.
void OutcomePlate::Write(int64_t amount) {
    const bool gain = amount > 0, said = !lbOutcomeWord->Text().empty();
    plate_->SetSprite(gain ? "OUTCOME_GAIN" : "OUTCOME_LOSS");
    lbOutcome->SetFontSize((gain ? 28 : 25) - (withSilver ? 3 : 0));
    const std::string color = gain ? "[FFE08A]" : "[D8D2C4]";
    lbOutcome->SetText(withSilver ? color + SignedMoney(amount)
                                  : (amount > 0 ? color + "+" : "") +
                                        cGlobalFunctions::GetMoneyString(amount, nullptr, color));
    // The word's share includes the gap. An amount 60 wide and a word of 50 give 60 + 60 + 40 =
    // 160 for the plate; the amount is centred at -30 and the word at 35, which leaves 10 between
    // them.
    const float money = lbOutcome->PrintedSize().x, word = said ? lbOutcomeWord->PrintedSize().x + kBetween : 0;
    plate_->SetWidth(std::max(kLeast, static_cast<int>(money + word) + kAround));
    lbOutcome->object->SetLocalPosition({-word / 2, 1});
    lbOutcomeWord->object->SetLocalPosition({(money + kBetween) / 2, 1});
    // Shifts by half of what exceeds the least width. At 160 and `grows` 1 that is 30, so the left
    // edge stays at -50, as on a plate of 100.
    plate_->object->SetLocalPosition(OntoScreen(*object, {grows * (Size().x - kLeast) / 2, 0}, Size()));
}

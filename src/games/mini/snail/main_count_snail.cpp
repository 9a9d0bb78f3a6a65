/*
 * Shows the countdown to the end of betting as text, as a bar and as a snail moving along it.
 * SetTotalTime and SetTimerInfo only store values, which the next SetNumber uses. Between two
 * calls of SetNumber a tween keeps the bar moving, while the text changes only with a call.
 */
#include "games/mini/snail/main_count_snail.h"

#include <fmt/format.h>

#include "core/text/phrases.h"
#include "core/text/tables/app.h"

namespace {
constexpr float kBar = 360;
constexpr Style::Type kMessage{20, Style::kIvory}, kTime{46, Style::kGold, "bold"};
}  // namespace

void MainCount_Snail::Build() {
    mainPanel = Layer({}, 10);
    mainPanel->SetAlpha(0);
    const auto in = In(mainPanel->object);
    Image({}, "SCROLL_POPUP", {420, 140});
    Msg = Text({0, 44}, 390, {}, kMessage);
    Timer = Text({0, 6}, 240, {}, kTime);
    LoadingBar = BarAt({0, -42}, {kBar, 18}, "BAR_FILL_GOLD");
    SnailImg = Image({0, -30}, "GLYPH_SNAIL", {40, 40});
}

void MainCount_Snail::SetTimerInfo(int multi, int time) {
    // A value of 2850 becomes 2.85, which SetNumber writes in place of {0}.
    winMulti = static_cast<float>(multi) * 0.001f;
    betEndNotice = time;
}

void MainCount_Snail::SetNumber(int num) {
    const bool last = num <= betEndNotice;
    std::string text = TextOf(last ? LTEXTUIIDX::MINIGAME_SNAIL_TIMER_2 : LTEXTUIIDX::MINIGAME_SNAIL_TIMER_1);
    if (const size_t hole = text.find("{0}"); hole != text.npos) text.replace(hole, 3, fmt::format("{:.2f}", winMulti));
    Msg->SetText(text);
    // The inner max keeps the upper bound from falling below zero, which std::clamp doesn't allow.
    const int shown = std::clamp(num, 0, std::max(totalTime, 0));
    Timer->SetText(InMinutes(shown));
    // With 30 of 120 seconds left the bar starts at 0.25. A total of zero gives an empty bar and
    // no division.
    const float share = totalTime > 0 ? static_cast<float>(shown) / static_cast<float>(totalTime) : 0;
    draining_.Kill();
    // The tween runs to zero in exactly the seconds left, so each new number corrects the bar and
    // replaces the old tween.
    draining_ = Tween::Number(this, share, 0, static_cast<float>(shown), [this](double left) {
        LoadingBar->SetValue(static_cast<float>(left));
        // The snail follows the end of the bar: 1 puts it at x = 180, 0.25 at -90 and 0 at -180.
        SnailImg->object->SetLocalPosition({kBar * (static_cast<float>(left) - 0.5f), -30});
    });
    draining_.With(Ease::kLinear);
}

void MainCount_Snail::EnableTimePanel(bool bEnable, float time) {
    // Both tweens are stopped first, so a quick change from showing to hiding doesn't leave two
    // pulling against each other.
    moving_.Kill();
    fading_.Kill();
    moving_ = Tween::Move(mainPanel->object, {0, bEnable ? 0.f : 40.f}, time);
    fading_ = Tween::Fade(mainPanel.get(), bEnable ? 1 : 0, time);
}

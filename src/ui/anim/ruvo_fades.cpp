/*
 * Fades widgets and changes their colours frame by frame. A one-way effect asks a Progress for the
 * share of the time that has passed, a blinking one asks a Swing, and the share then becomes an
 * alpha or a colour. The shorter fades pass their arguments on to longer ones, and the
 * ColorRGBChangeLoop functions share ColorLoop. AlphaSwap starts its fades on Instance, so that
 * component has to exist before it runs.
 */
#include <algorithm>
#include <cmath>

#include "ui/anim/ruvo.h"
#include "ui/anim/steps.h"

namespace {

// The two ends of a colour loop; a channel that does not change keeps its start.
struct Colors {
    Color start{1, 1, 1}, end{1, 1, 1};
    Colors(std::array<float, 6> startEnd, std::array<bool, 3> changes) {
        int i = 0;
        for (float Color::*channel : {&Color::r, &Color::g, &Color::b}) {
            start.*channel = startEnd[2 * i] / 255;
            // `changes[i]` counts as 0 or 1 here and so picks the start or the end of the pair.
            // With startG 0, endG 255 and ChangeG set, i is 1 and the indices are 2 and 3, which
            // gives 0 and 1. Without ChangeG both lines read index 2, so the channel stays as it
            // is.
            end.*channel = startEnd[2 * i + changes[i]] / 255;
            ++i;
        }
    }
};

Routine ColorLoop(Ref<Widget> widget, Colors colors, Swing swing, bool whiteAtEnd) {
    for (co_await EndOfFrame(); !swing.Done(); co_await EndOfFrame())
        widget->SetColor(Mix(colors.start, colors.end, swing.Step()));
    // Reached one frame end after the last step, since the loop waits before it asks Done again.
    if (whiteAtEnd) widget->SetColor({});
}

}  // namespace

Routine RuvoCoroutines::AlphaChange(Fading img, bool crescendo, float totalTime, Call end) {
    return AlphaChange(img, 0, 1, crescendo, totalTime, std::move(end));
}

Routine RuvoCoroutines::AlphaChange(Fading img, float min, float max, bool crescendo, float totalTime, Call end) {
    return StartDealyAlphaChange(img, min, max, crescendo, totalTime, 0, std::move(end));
}

Routine RuvoCoroutines::AlphaChange(Fading img, float end, float time) {
    // The alpha is read when the routine runs, so a fade that follows a stopped one goes on from
    // the value reached so far.
    const float start = img.Alpha();
    // A difference below 0.01, such as 0.995 to 1, is set at once without taking a frame.
    // Otherwise the lambda may hold references, because the locals live on in this routine while
    // it waits for EachFrame.
    if (std::abs(start - end) < 0.01f)
        img.SetAlpha(end);
    else
        co_await EachFrame(time, [&](float share) { img.SetAlpha(Mix(start, end, share)); });
}

Routine RuvoCoroutines::StartDealyAlphaChange(Fading img, float min, float max, bool crescendo, float totalTime,
                                              float DelayTime, Call end) {
    co_await EndOfFrame();
    co_await Linger(DelayTime);
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame())
        img.SetAlpha(Ramp(min, max, crescendo, passed.Step()));
    end();
}

Routine RuvoCoroutines::AlphaDealyChange(Fading img, bool crescendo, float totalTime, float nexttime) {
    co_await EndOfFrame();
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame())
        img.SetAlpha(Ramp(0, 1, crescendo, passed.Step()));
    co_await Linger(nexttime);
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame())
        img.SetAlpha(Ramp(0, 1, !crescendo, passed.Step()));
}

Routine RuvoCoroutines::AlphaSwap(Fading img, float time, int loopCnt) {
    // There are two fades in a round, so a loopCnt of 3 makes six, one after another; 0 or less
    // makes none. The bool in the call selects the overload with `crescendo`; a float there would
    // select the one that fades to a given alpha.
    for (int i = 0; i < loopCnt; ++i)
        for (const bool crescendo : {true, false}) co_await Instance->Start(AlphaChange(img, crescendo, time));
}

Routine RuvoCoroutines::AlphaChange1(Ref<Sprite> img, bool crescendo, float totalTime, Ref<Label> lbMoney,
                                     Ref<Sprite> BgMoney, Vec3 v3PlayerinfoOrgpos, float WaitTime) {
    co_await Seconds(WaitTime);
    co_await EndOfFrame();
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame())
        img->SetAlpha(Ramp(0, 1, crescendo, passed.Step()));
    // No wait separates these steps, so the move, the hiding of the money and the return to full
    // alpha show in the same frame.
    img->object->SetPosition(v3PlayerinfoOrgpos);
    lbMoney->object->SetActive(false);
    BgMoney->object->SetActive(false);
    img->SetAlpha(1);
}

Routine RuvoCoroutines::AlphaOnOffLoop(Fading img, float onTime, float offTime, bool crescendo, bool roop, int cnt) {
    co_await EndOfFrame();
    for (Swing swing{onTime, offTime, crescendo, roop, cnt}; !swing.Done(); co_await EndOfFrame())
        img.SetAlpha(std::clamp(swing.Step(), 0.f, 1.f));
}

Routine RuvoCoroutines::AlphaMinOnOffLoop(Fading img, float minimunAlpah, float onTime, float offTime, bool crescendo,
                                          bool roop, int cnt) {
    co_await EndOfFrame();
    for (Swing swing{onTime, offTime, crescendo, roop, cnt}; !swing.Done(); co_await EndOfFrame())
        img.SetAlpha(Mix(minimunAlpah, 1, swing.Step()));
}

Routine RuvoCoroutines::ColorRGBChangeLoop(Ref<Label> pLabel, float startR, float endR, float startG, float endG,
                                           float startB, float endB, bool ChangeR, bool ChangeG, bool ChangeB,
                                           float onTime, float offTime, bool roop, int cnt) {
    return ColorLoop(pLabel, {{startR, endR, startG, endG, startB, endB}, {ChangeR, ChangeG, ChangeB}},
                     {onTime, offTime, true, roop, cnt}, false);
}

Routine RuvoCoroutines::ColorRGBChangeLoop(Ref<Sprite> pSprite, float startR, float endR, float startG, float endG,
                                           float startB, float endB, bool ChangeR, bool ChangeG, bool ChangeB,
                                           float onTime, float /*offTime*/, bool roop, int cnt) {
    return ColorLoop(pSprite, {{startR, endR, startG, endG, startB, endB}, {ChangeR, ChangeG, ChangeB}},
                     {onTime, 0, true, roop, cnt}, false);
}

Routine RuvoCoroutines::ColorRGBChangeLoop(Ref<Sprite> pLabel, float startR, float endR, float startG, float endG,
                                           float startB, float endB, bool ChangeR, bool ChangeG, bool ChangeB,
                                           float onTime, float offTime, bool bLastMax, bool roop, int cnt) {
    return ColorLoop(pLabel, {{startR, endR, startG, endG, startB, endB}, {ChangeR, ChangeG, ChangeB}},
                     {onTime, offTime, true, roop, cnt}, bLastMax);
}

Routine RuvoCoroutines::ColorRGBBlinkLoop(Ref<Label> pLabel, Color startColor, Color endColor, float onTime,
                                          float offTime, bool roop, int cnt) {
    co_await EndOfFrame();
    for (Swing swing{onTime, offTime, true, roop, cnt}; !swing.Done(); co_await EndOfFrame()) {
        // Step is called to move the time on; its share is not needed, because the colour jumps
        // instead of mixing. Rising is asked afterwards, so that the colour fits the frame just
        // counted.
        swing.Step();
        pLabel->SetColor(swing.Rising() ? endColor : startColor);
    }
}

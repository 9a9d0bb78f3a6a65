/*
 * Tries out effects on widgets: a counting label, figures played by keys, a blinking sprite and
 * numbered frames. The classes don't call each other, and each works on the widgets given to it or
 * on its own object. Some effects are routines that wait between their steps.
 */
#include "ui/widgets/dev_tools.h"

#include <cmath>
#include <cstdlib>

#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/skeleton_util.h"
#include "ui/widgets/string_extender.h"

namespace dev {

namespace {
constexpr const char* kRolling = "RollingTime";
}

void SusunTester::Tester() { Start(Count()); }

void SusunTester::ClearTime() { TimeContainer::Clear(kRolling); }

Routine SusunTester::Count() {
    const TimeContainer time(kRolling, EndTime);
    // The count runs to the absolute value, so the font tells a loss; 0 counts as a win.
    RoundMoneyLabel->SetFont(endnum < 0 ? LoseFont : WinFont);
    co_await Seconds(1);
    StringExtender::SetNumberTween(RoundMoneyLabel, std::abs(endnum), time, StringExtender::ToStringResultType);
}

void TestCode::OnStart() {
    // Keys are ignored until testKeyActive is set after the start; a value set earlier is lost
    // here.
    testKeyActive = false;
    const auto loop = [this](int i) { sp_ScoreOvers[i]->SetAnimation(0, "animation", true); };
    const auto once = [this](int i) { SkeletonUtil::Play(sp_ScoreOvers[i], "animation", 0); };
    keys = {{Key::k1, [=] { loop(0); }}, {Key::k2, [=] { once(0); }}, {Key::k3, [=] { loop(1); }}, {Key::k4, [=] {
                                                                                                        once(1);
                                                                                                    }}};
}

void TestCode::OnFrame() {
    if (!testKeyActive) return;
    for (const auto& [key, action] : keys)
        if (Input::Pressed(key)) action();
}

void TestCC::Test(float loop, float time) { CC::AlphaPingPongTween(object->Get<Sprite>(), loop, time); }

void TestCC::OnFrame() {
    // Rises from 0 towards 1 and drops back, twice per unit of the clock: 0.3 gives 0.6, and 0.6
    // gives 0.2.
    if (pingpong) object->Get<Sprite>()->SetAlpha(static_cast<float>(std::fmod(2 * Clock::Real(), 1)));
}

Routine Tester::Wait(float delay, std::string /*msg*/) { co_await Seconds(delay); }

void cSample::EnableWindow(bool bIsEnable, int nDepth) {
    if (m_panelMain) m_panelMain->SetDepth(nDepth);
    object->SetActive(bIsEnable);
}

Routine test::AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame) {
    co_await NextFrame();
    img->object->SetActive(true);
    img->SetAlpha(1);
    for (int frame = startFrame; frame <= endFrame; ++frame) {
        img->SetSprite(name + std::to_string(frame));
        // The last frame stays for 1.2 instead of frameSpeed before the picture fades.
        co_await Seconds(frame < endFrame ? frameSpeed : 1.2);
    }
    co_await RuvoCoroutines::AlphaChange(img, false, 0.3f);
    img->object->SetActive(false);
}

}  // namespace dev

/*
 * Runs a round in which the player stops a turning arrow and claims the amount under it. A server
 * message opens the window, and when the opening animation ends, either the arrow starts to turn
 * or the wait for the next try is counted down. Stopping reads the amount from the arrow's angle,
 * sends it and starts a timer; the server's success, its refusal or the timer then decides how the
 * round goes on. A success changes what closing does: gold flies and the window shrinks into a
 * beam. EnableWindow resets what a round leaves behind.
 */
#include "app/social/rewards/free_challenger.h"

#include <algorithm>

#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/phrases.h"
#include "engine/scene/world.h"
#include "net/session/session_events.h"
#include "net/session/session_requests.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr Vec2 kDial{0, 18};
constexpr int kBeam = 400;

}  // namespace

void PANEL_FreeChallenger::Build() {
    Window({600, 660}, " ");
    Sprite* title = Image({0, 294}, "", {420, 52}, "Panels");
    InEveryLanguage([title] { title->SetSprite(cGlobalFunctions::SetImageLanguage("TITLE_FREEGOLD")); });
    m_btnClose = CloseButton();
    m_sprLightEffect = Image(kDial, "REWARD_LIGHT", {520, 520}, "Rewards");
    Image(kDial, "FREEGOLD_DIAL", {}, "Rewards");
    // The arrow's image sits 141 above the centre of this group, so turning the group swings the
    // arrow around the dial.
    m_objArrow = Group(kDial);
    {
        const auto in = In(m_objArrow.get());
        Image({0, 141}, "FREEGOLD_ARROW", {52, 75}, "Rewards");
    }
    ticking_ = object->Add<AudioSource>();
    ticking_->clip = AudioClip::Find("AttendRolletOneTick");
    ticking_->loop = true;
    m_lbChargeMoney = Text(kDial + Vec2{0, 14}, 180, {}, {34, Style::kGold, "bold"});
    m_lbTime = Text(kDial + Vec2{0, -30}, 180, {}, {26, Style::kIvory});
    m_btnStop = IconAt({0, -262}, "BTN_FREEGOLD_CLICK_1", CALL(OnStop), {240, 96}, "Rewards");
    m_btnStop->SetSprite(Button::State::kDisabled, "BTN_FREEGOLD_OFF");
    m_sprCoinOutput = Image({-164, -121}, "MENU_GOLD_5", {150, 120}, "Panels");
    particleGold = Layer({-164, -100}, 0, 5)->object->Add<Particles>();
    particleGold->SetSprite("Common", "COIN");
    particleGold->loop = true;
    // The beam is built beside the window and not inside it, so it keeps its width while
    // StartCloseAnimation squeezes the window.
    const auto in = In(object->Parent());
    m_panelCloseEffect = Layer({}, -100);
    const auto inEffect = In(m_panelCloseEffect->object);
    m_sprCloseEffect = Image({}, "FREEGOLD_BEAM", {160, kBeam}, "Rewards");
}

void PANEL_FreeChallenger::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_FREECHARGEFORM01>(&PANEL_FreeChallenger::Show);
    On<R_00_SUCC_FREECHARGE01>(&PANEL_FreeChallenger::SuccessFreeChallenger);
    On<R_00_FAIL_FREECHARGE01>(&PANEL_FreeChallenger::FailedFreeChallenger);
}

void PANEL_FreeChallenger::Show(const R_00_SHOW_FREECHARGEFORM01& info) {
    // A message that comes while the window is open is dropped, because replacing info_ would
    // change the range under a turning arrow.
    if (object->ActiveSelf()) return;
    info_ = info;
    _nChargeMoney = 0;
    _nRemainTime = 0;
    m_objArrow->SetLocalAngles({});
    m_lbChargeMoney->SetText("");
    Open(false);
}

// Runs on opening as well as on closing, so each round starts with a still arrow, no waiting
// calls, a usable close button and the full size and opacity that the closing animation took away.
void PANEL_FreeChallenger::EnableWindow(bool bIsEnable) {
    Popup::EnableWindow(bIsEnable);
    EndAnimation();
    StopButtonAnimation(false);
    _bChargeClose = true;
    m_btnClose->SetUsable(true);
    m_sprCoinOutput->object->SetActive(false);
    particleGold->Stop();
    m_panelCloseEffect->SetDepth(-100);
    m_panelMain->SetAlpha(1);
    for (Object* squeezed : {object, m_sprBack->object}) squeezed->SetLocalScale({1, 1, 1});
}

void PANEL_FreeChallenger::AfterAnimation(int nValue) {
    Popup::AfterAnimation(nValue);
    if (nValue != 0) return;
    _nRemainTime = static_cast<float>(info_.nREMAINTIME);
    // The arrow turns only if a try is left and no wait remains. Otherwise the amount stays at 0
    // while OnFrame counts the wait down.
    info_.nREMAINCOUNT >= 1 && info_.nREMAINTIME < 1 ? StartAnimation() : ShowMoney(0);
}

void PANEL_FreeChallenger::ShowMoney(int money) {
    m_lbChargeMoney->SetText(cGlobalFunctions::GetMoneyString(money, m_lbChargeMoney.get()));
}

void PANEL_FreeChallenger::StartAnimation() {
    // nSPEED is the time for one turn in hundredths of a second: 150 gives 1.5 seconds. Values
    // below 1 count as 1, so the time is never zero.
    const float seconds = 0.01f * static_cast<float>(std::max<int>(info_.nSPEED, 1));
    turning_ = Tween::Rotate(m_objArrow.get(), 360, seconds).With(Ease::kLinear).Repeat(-1);
    if (Config::getInt(CONFIGIDX::SOUND_EFF) == 1) ticking_->Play();
    m_sprLightEffect->SetEnabled(true);
    light_ = Start(RuvoCoroutines::RotateZRoop(m_sprLightEffect, 60, true));
    StopButtonAnimation(info_.nBTN_SHOT == 1);
    _bAnimationStart = true;
}

void PANEL_FreeChallenger::EndAnimation() {
    _bAnimationStart = false;
    turning_.Kill();
    ticking_->Stop();
    light_.Stop();
    m_sprLightEffect->SetEnabled(false);
}

void PANEL_FreeChallenger::StopButtonAnimation(bool bIsEnable) {
    // Drops a delayed enabling and the timeout of a claim, so that neither can later undo the
    // state set here.
    for (const char* late : {CALLED(StopButtonAnimation), CALLED(OnNoGold)}) CancelLater(late);
    m_btnStop->SetUsable(bIsEnable);
}

// Returns the amount to which the arrow points.
int PANEL_FreeChallenger::PointedTo() const {
    // Maps the angle evenly onto the range. With 1000 to 5000, an angle of 90 degrees gives 0.25 *
    // 4000 + 1000 = 2000. The cast drops fractions.
    const double least = info_.nMIN_MONEY_L, most = info_.nMAX_MONEY_L;
    return static_cast<int>(m_objArrow->LocalAngles().z / 360.0 * (most - least) + least);
}

void PANEL_FreeChallenger::OnFrame() {
    // The exchange stores the new amount and yields the previous one, so the text is rebuilt only
    // when the amount has changed.
    if (_bAnimationStart)
        if (const int money = PointedTo(); std::exchange(_nChargeMoney, money) != money) ShowMoney(money);
    if (_nRemainTime > 0) _nRemainTime -= Clock::Passed();
    m_lbTime->SetText(InMinutes(_nRemainTime));
}

// Stops the arrow and claims the amount.
void PANEL_FreeChallenger::OnStop() {
    // Must come before the timer is started below, because it cancels a waiting OnNoGold.
    StopButtonAnimation(false);
    // The arrow is halted before its angle is read, so it rests on the amount that is shown and
    // sent.
    EndAnimation();
    _nChargeMoney = PointedTo();
    ShowMoney(_nChargeMoney);
    m_btnClose->SetUsable(false);
    SessionRequests::_req_FreeChallenger(_nChargeMoney);
    Later(cGlobalInfos::GetLoadingTime(), CALL(OnNoGold));  // no answer in time counts as a refusal
}

// The answer may come after the claim was given up, or even to a window that was opened anew.
void PANEL_FreeChallenger::SuccessFreeChallenger(const R_00_SUCC_FREECHARGE01& success) {
    if (!object->ActiveSelf()) return;
    // Also cancels the timeout, or the enabling that OnNoGold has scheduled, so the button stays
    // off after a win.
    StopButtonAnimation(false);
    EndAnimation();
    m_btnClose->SetUsable(false);
    // From now on OnClose plays the closing animation instead of closing at once.
    _bChargeClose = false;
    // Kept here until SuccessAnimation starts the countdown with it.
    info_.nREMAINTIME = success.nREMAINTIME;
    if (!PANEL_TopDepthEff::instance->bReqMoneyEff) Announce(RewardAsked{});
    Start(SuccessAnimation());
}

Routine PANEL_FreeChallenger::SuccessAnimation() {
    co_await Seconds(1);
    AudioClip::PlayOnce("Sound/SoundAcquire", Button::soundVolume);
    particleGold->Play();
    Start(MoveCoinOutput());
    // The coin shakes for about one second, so it is at rest again before the close button becomes
    // usable.
    co_await Seconds(2.5);
    _nRemainTime = static_cast<float>(info_.nREMAINTIME);
    m_btnClose->SetUsable(true);
}

Routine PANEL_FreeChallenger::MoveCoinOutput() {
    m_sprCoinOutput->object->SetActive(true);
    for (int i = 0; i < 20; ++i) {
        co_await Seconds(0.05);
        // Even steps move the image to -123 and odd ones to -121. The last step, 19, is odd and
        // leaves it at the height where Build put it.
        m_sprCoinOutput->object->SetLocalPosition({-164, i % 2 ? -121.f : -123.f});
    }
    m_sprCoinOutput->object->SetActive(false);
    particleGold->Stop();
}

// A refusal that comes later changes nothing any more.
void PANEL_FreeChallenger::FailedFreeChallenger() {
    // The waiting timeout doubles as the sign that a claim is still open. It is cancelled before
    // the direct call, so OnNoGold does not run twice for one claim.
    if (!IsWaiting(CALLED(OnNoGold))) return;
    CancelLater(CALLED(OnNoGold));
    OnNoGold();
}

// Nothing was won, but the player can claim the same amount again.
void PANEL_FreeChallenger::OnNoGold() {
    PANEL_TopDepthEff::instance->LetGo();
    m_btnClose->SetUsable(true);
    // The arrow is not started again, so the next press reads the same angle. The button stays off
    // for four more seconds.
    Later(4, CALL(StopButtonAnimation, true));
}

void PANEL_FreeChallenger::OnClose() {
    if (_bChargeClose) return Popup::OnClose();
    if (goldFlies_) return;
    // Keeps EarningPopup from updating the balance on closing, and makes further calls return
    // above while the animation runs.
    goldFlies_ = true;
    m_btnClose->SetUsable(false);
    if (auto* screen = World::First<MoneyScreen>())
        PANEL_TopDepthEff::instance->FreeChageAnimation(screen->l_money, screen->m_lbMoney);
    Start(StartCloseAnimation());
}

// Squeezes the window into a beam of light, which then goes out.
Routine PANEL_FreeChallenger::StartCloseAnimation() {
    constexpr double kStep = 0.02;
    const auto beam = [this](float share) { m_sprCloseEffect->SetHeight(static_cast<int>(kBeam * share)); };
    particleGold->Stop();
    m_panelCloseEffect->SetDepth(m_panelMain->Depth() + 50);
    for (int i = 0; i < 15; ++i) {
        m_panelMain->SetAlpha(1 - static_cast<float>(i + 1) / 15);
        // The width falls from 0.9 in steps of 0.1 and stays at 0.02 from the tenth step on. The
        // lower limit keeps the division below from reaching zero.
        const float width = std::max(1 - 0.1f * static_cast<float>(i + 1), 0.02f);
        object->SetLocalScale({width, 1, 1});
        // The inverse cancels the squeeze for the background: at a width of 0.5 it is scaled by 2.
        m_sprBack->object->SetLocalScale({1 / width, 1, 1});
        // The beam grows from 400 to about 508 over ten steps, then jumps to 800 once the window
        // is at its narrowest.
        beam(i < 10 ? 1 + 0.03f * static_cast<float>(i) : 2);
        co_await Seconds(kStep);
    }
    for (int i = 0; i < 5; ++i) {
        beam(2 * (1 - 0.2f * static_cast<float>(i)));
        co_await Seconds(kStep);
    }
    // Calls the base directly, because this class's own OnClose would return at goldFlies_.
    Popup::OnClose();
}

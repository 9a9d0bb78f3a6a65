/*
 * Runs the window for daily attendance. Hear either opens it with fresh data or updates it after a
 * claim. Once the opening animation ends, AfterAnimation starts three routines side by side: the
 * wheel slides in, the gauge fills and the wheel turns to the day. A click on a step sends a
 * request and notes the step; the update that answers it starts the reward animation, which ends
 * by closing the window. `_bIsPlayAnimation` blocks claims while the gauge fills and while a
 * reward is shown.
 */
#include "app/social/rewards/attend_reward.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "engine/device/audio.h"
#include "net/session/session_requests.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/steps.h"

namespace {

constexpr Vec2 kWindow{1120, 620};
constexpr float kWheelY = -27, kWheelStart = 153, kWheelEnd = 323;
constexpr int kGaugeHeight = 430;
// The fills are shares of the gauge's height: 0.04 at the bottom and 0.16 for each step, so step 1
// is at 0.2 and six steps would make exactly 1.
constexpr float kGaugeX = -495, kGaugeY = -74, kFirstFill = 0.04f, kStepFill = 0.16f;
constexpr float kAside = 170;   // shift that puts the amount and its factor together in the middle
constexpr float kTurn = 0.16f;  // seconds for one movement of the wheel

void Play(const char* sound) { AudioClip::PlayOnce(sound, Button::soundVolume); }

// Subtracting 0.5 turns the share into a distance from the gauge's middle. Step 1 gives -74 + 430
// * (0.2 - 0.5) = -203.
float StepPlace(int step) {
    return kGaugeY + kGaugeHeight * (kFirstFill + kStepFill * static_cast<float>(step) - 0.5f);
}

}  // namespace

void PANEL_AttendReward::Build() {
    Window(kWindow, LTEXTUIIDX::T_QUEST_DAY);
    CloseButton();
    m_lbGuide = Paragraph({0, 208}, {1000, 44}, {}, {25, Style::kInk});
    BuildGauge();
    BuildWheel();
    BuildRewardShow();
}

// Builds the gauge, and beside it the steps. Each is at the height to which the gauge is filled when the step is
// reached.
void PANEL_AttendReward::BuildGauge() {
    Image({kGaugeX, kGaugeY}, "GAUGE_BACK", {44, kGaugeHeight + 8}, "Rewards");
    m_sprGauge = Image({kGaugeX, kGaugeY}, "GAUGE_FILL", {36, kGaugeHeight}, "Rewards");
    m_sprGauge->SetFill(Sprite::Fill::kVertical, 0);
    // Steps count from 1, as OnStep and the server request do, while the arrays count from 0.
    for (int step = 1; step <= _nStepCount; ++step) {
        const float y = StepPlace(step);
        m_arrMark[step - 1] = Image({kGaugeX + 40, y}, "COIN", {30, 30});
        m_arrBtnStep[step - 1] = ButtonAt({kGaugeX + 252, y}, {}, CALL(OnStep, step), {370, 62}, kClaimButton);
    }
}

void PANEL_AttendReward::BuildWheel() {
    m_objRoulette = Group({kWheelStart, kWheelY});
    // The parts are placed relative to this group, so SlideWheel only has to move the group.
    const auto in = In(m_objRoulette.get());
    m_sprWheel = Image({}, "ATTEND_WHEEL", {}, "Rewards");
    m_sprRouletteSelect = Image({0, 180}, "ATTEND_MARK", {}, "Rewards");
    for (int i = 0; i < 2; ++i)
        m_arrRouletteLight[i] = Image({i ? 60.f : -60.f, 194}, "ATTEND_LIGHT_ON", {}, "Rewards");
}

// Builds the animation for a claimed reward, above the rest of the window.
void PANEL_AttendReward::BuildRewardShow() {
    sprEffParent = Layer({-kAside, 0}, 0, 10);
    const auto in = In(sprEffParent->object);
    // Cancels the parent's shift, -170 + 170 = 0, so the backdrop stays in the middle.
    sprEffBG = Image({kAside, 0}, "PAD_MONEY", {1100, 190}, "Rewards");
    sprStartDummy = Image({}, "", {}, "Rewards");
    sprMultiDummy = Image({250, 0}, "GLYPH_CROSS", {54, 54});
    sprMulti = Image({250, 0}, "GLYPH_CROSS", {54, 54});
    sprEffNum = Image({420, 0}, "", {}, "Factors");
    for (const auto& sign : {sprMultiDummy, sprMulti}) sign->SetTint(Style::kGold);
}

void PANEL_AttendReward::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_ATTENDINFO01>(&PANEL_AttendReward::Hear);
}

void PANEL_AttendReward::Hear(const R_00_SHOW_ATTENDINFO01& info) {
    constexpr int kOpens = 1;
    info.nINFOTYPE == kOpens ? Show(info) : UpdateInfo(info);
}

void PANEL_AttendReward::Show(const R_00_SHOW_ATTENDINFO01& info) {
    // An open window is closed first, so that it goes through its opening again with the new data.
    if (object->ActiveSelf()) OnClose();
    _info = info;
    // Forgets a claim from before, so that a later update does not play its reward.
    _nReceiveStep = 0;
    m_lbGuide->SetText(info.szGUIDEMSG);
    Reset();
    SetReward();
    Open(false);
}

// Puts back what the routines have changed. It runs before Open, so the player does not see the
// last state of the wheel and gauge.
void PANEL_AttendReward::Reset() {
    _bIsPlayAnimation = false;
    m_sprGauge->SetFillAmount(0);
    m_objRoulette->SetLocalPosition({kWheelStart, kWheelY});
    m_sprWheel->object->SetLocalAngles({});
    m_sprRouletteSelect->SetEnabled(false);
    for (const auto& light : m_arrRouletteLight) light->SetSprite("ATTEND_LIGHT");
    sprEffParent->object->SetActive(false);
}

// A step that the server does not send has no button.
void PANEL_AttendReward::SetReward() {
    for (size_t i = 0; i < m_arrBtnStep.size(); ++i) {
        const auto step = i < _info.lGAGELIST.size() ? _info.lGAGELIST[i] : st00_PLAYGAGE01{};
        m_arrBtnStep[i]->object->SetActive(step.nBTN_RECEIVE != 0);
        // With 1 the reward can be claimed, and with 2 the button is visible but does not react.
        // Other values leave its usability as it was.
        if (step.nBTN_RECEIVE == 1 || step.nBTN_RECEIVE == 2) m_arrBtnStep[i]->SetUsable(step.nBTN_RECEIVE == 1);
        // A step with 2 that is below 100 percent keeps its coin, because it was not completed.
        const bool taken = step.nBTN_RECEIVE == 2 && step.nPERCENTAGE >= 100;
        m_arrMark[i]->SetSprite(taken ? "TOGGLE_ON" : "COIN");
        auto* label = CaptionOf(m_arrBtnStep[i].get());
        label->SetText(cGlobalFunctions::GetMoneyString(step.nREWARDMONEY_L, label));
    }
}

// Follows the same scale as StepPlace, so a full step ends at its mark. Percentages of 100, 100
// and 50 give 0.04 + 0.16 + 0.16 + 0.08 = 0.44, halfway between the marks at 0.36 and 0.52.
float PANEL_AttendReward::GetTotalGauge() const {
    float total = kFirstFill;
    for (size_t i = 0; i < std::min(_info.lGAGELIST.size(), m_arrBtnStep.size()); ++i)
        total += kStepFill * static_cast<float>(_info.lGAGELIST[i].nPERCENTAGE) / 100;
    return total;
}

void PANEL_AttendReward::AfterAnimation(int nValue) {
    Popup::AfterAnimation(nValue);
    if (nValue != 0) return;
    _bIsPlayAnimation = true;
    Start(SlideWheel());
    Start(FillGauge());
    Start(TurnWheel(_info.nATTENDDAYS));
}

Routine PANEL_AttendReward::SlideWheel() {
    co_await EachFrame(kTurn, [this](float share) {
        m_objRoulette->SetLocalPosition({Mix(kWheelStart, kWheelEnd, share), kWheelY});
    });
}

Routine PANEL_AttendReward::FillGauge() {
    const float target = GetTotalGauge();
    Play("Sound/AttendGageFilling");
    co_await EachFrame(2 * kTurn, [=, this](float share) { m_sprGauge->SetFillAmount(target * share); });
    // Allows claims from here on, though the wheel may still be turning.
    _bIsPlayAnimation = false;
}

// One day is a fifth of the wheel.
Routine PANEL_AttendReward::TurnWheel(int days) {
    constexpr float kDay = 72, kTooFar = 30;
    co_await Seconds(0.2);
    // Goes 30 degrees too far, then 40 back and 10 forward, so that the wheel seems to swing to
    // rest. For 2 days, two turns of 87 make 174, and 174 - 40 + 10 = 144, which is 2 * 72.
    const float way = kDay * static_cast<float>(days) + kTooFar;
    for (int day = 0; day < days; ++day) co_await Turn(way / static_cast<float>(days));
    co_await Turn(-40);
    co_await Turn(10);
    Play("Sound/AttendGageEnd");
    m_sprRouletteSelect->SetEnabled(true);
    Start(BlinkLights());
}

Routine PANEL_AttendReward::Turn(float degrees) {
    Play("Sound/AttendRolletOneTick");
    // Starts from the angle reached so far, so successive turns add up.
    const float from = m_sprWheel->object->LocalAngles().z;
    co_await EachFrame(kTurn, [=, this](float share) {
        m_sprWheel->object->SetLocalAngles({0, 0, from + degrees * share});
    });
}

// Loops without end, so it has to be started and not awaited.
Routine PANEL_AttendReward::BlinkLights() {
    for (int lit = 0;; lit = 1 - lit) {
        for (int i = 0; i < 2; ++i) m_arrRouletteLight[i]->SetSprite(i == lit ? "ATTEND_LIGHT_ON" : "ATTEND_LIGHT");
        co_await Seconds(0.25);
    }
}

void PANEL_AttendReward::OnStep(int step) {
    if (_bIsPlayAnimation) return;
    // The answer does not say which step was claimed as far as UpdateInfo reads it, so the step is
    // kept here.
    _nReceiveStep = step;
    SessionRequests::req_AttendReward(step);
}

void PANEL_AttendReward::UpdateInfo(const R_00_SHOW_ATTENDINFO01& info) {
    if (!object->ActiveSelf()) return;
    _info = info;
    SetReward();
    // Clears the step as it is read, so a further update refreshes the buttons without playing the
    // reward again.
    const int step = std::exchange(_nReceiveStep, 0);
    if (step > 0 && step <= std::ssize(info.lGAGELIST))
        Start(StartReceiveAnimation(step, info.lGAGELIST[step - 1].nREWARDMONEY_L, info.nATTENDDAYS));
}

// Lets the amount fly in, shows the number of days by which it is multiplied, sends the gold to the player's balance,
// and closes the window.
Routine PANEL_AttendReward::StartReceiveAnimation(int step, int money, int days) {
    const std::string number = "NUM_" + std::to_string(days) + "_";
    const auto show = [](const Ref<Sprite>& sprite, bool on) { sprite->object->SetActive(on); };
    _bIsPlayAnimation = true;
    // Each run builds a new group of digits, so the one from the last claim has to go.
    if (amount_) amount_->Destroy();
    for (const auto& part : {sprEffBG, sprMultiDummy, sprMulti, sprEffNum}) show(part, false);
    // The last run faded the parent out, and without this the new animation would stay invisible.
    sprEffParent->SetAlpha(1);
    sprEffParent->object->SetActive(true);
    sprStartDummy->SetSprite("NUM_MOTION_" + std::to_string(money));
    sprStartDummy->MakePixelPerfect();
    show(sprStartDummy, true);
    // Flies 100 past its place, and the next movement brings it back to 0.
    co_await RuvoCoroutines::ObjMoveNormal(sprStartDummy, 0.2f, {-1000, 0}, {100, 0});
    Play("Sound/AttendRewardEff");
    co_await RuvoCoroutines::ObjMoveNormal(sprStartDummy, 0.05f, {100, 0}, {0, 0});
    show(sprStartDummy, false);
    // Replaces the sprite that flew in with single digits in the same moment, and brings up the
    // backdrop.
    EffGoldShaping(money);
    show(sprMultiDummy, true);
    co_await RuvoCoroutines::ScaleChange(sprMultiDummy, false, 1.5f, 4.5f, 0.2f);
    show(sprMultiDummy, false);
    sprEffNum->SetSprite(number + "0");
    sprEffNum->MakePixelPerfect();
    show(sprMulti, true);
    show(sprEffNum, true);
    // Started without waiting, so the sign and the number drop together. Both take 0.1 seconds,
    // and only the second is awaited.
    Start(RuvoCoroutines::ObjMoveNormal(sprMulti, 0.1f, {250, -50}, {250, 0}));
    co_await RuvoCoroutines::ObjMoveNormal(sprEffNum, 0.1f, {420, -50}, {420, 0});
    co_await RuvoCoroutines::AniSprite(sprEffNum, number, 0.1f, 0, 6, 3);
    sprEffNum->SetSprite(number + "0");
    co_await Seconds(0.5);
    SendCoins(step);
    co_await RuvoCoroutines::AlphaChange(sprEffParent, false, 0.4f);
    OnClose();
}

// Writes the amount from right to left, so that it ends at the multiplication sign.
void PANEL_AttendReward::EffGoldShaping(int money) {
    constexpr float kEnd = 200;
    const auto text = cGlobalFunctions::GetSeptString(money / 100);
    const auto in = In(sprEffParent->object);
    amount_ = Group({}, "amount");
    const auto inAmount = In(amount_.get());
    float x = kEnd;
    // Tests before it counts down, so the unsigned index also reaches 0 and an empty text is
    // skipped.
    for (size_t i = text.size(); i-- > 0;) {
        Sprite* digit = Image({}, text[i] == ',' ? "NUM_EVENT_10" : std::string("NUM_EVENT_") + text[i], {}, "Rewards");
        const float width = static_cast<float>(digit->Width()) * 0.9f;
        digit->object->SetLocalPosition({x - width / 2, 0});
        x -= width;
    }
    sprEffBG->object->SetActive(true);
}

// Sends coins that fly on after the window has closed.
void PANEL_AttendReward::SendCoins(int count) {
    auto* effects = PANEL_TopDepthEff::instance.get();
    // The effects panel runs the delays, as this window closes before they are over. For 3 coins
    // they are 0.4, 0.6 and 0.8 seconds, and the last coin takes the call that ends the series. A
    // count of 1 uses that call alone.
    for (int i = 0; i < count; ++i)
        effects->Later(0.4 + 0.2 * i, [effects, i, last = i == count - 1] {
            last ? effects->AttendRewardAnimationEnd(i) : effects->AttendRewardAnimation(i);
        });
    goldFlies_ = true;
    _bIsPlayAnimation = false;
}

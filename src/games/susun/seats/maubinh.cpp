/*
 * Plays celebrations as several coroutines side by side on one panel. Begin resets the panel and
 * starts the turning light and the background; the second light and the title join later through
 * callbacks. The two derived banners start a routine of their own after Begin, one that dims the
 * lights and one that shows a tiger. Clear has to end the coroutines as well as the pending title
 * call.
 */
#include "games/susun/seats/maubinh.h"

#include "engine/motion/clip_player.h"
#include "games/susun/language.h"
#include "games/susun/table_sounds.h"
#include "games/table/layers.h"
#include "ui/anim/ruvo.h"

namespace {
constexpr float kFade = 0.5f;
}

void MaubinhBanner_05::Build() {
    panel_ = Layer({}, TableLayer::kEffects);
    panel_->object->SetLocalScale({0.7f, 0.7f, 1});
    const auto in = In(panel_->object);
    m_sprMaubinhRotateLight = Image({}, "LIGHT_EFFECT_0", {260, 260}, "Jackpot");
    m_sprMaubinhAutoLight = Image({}, "LIGHT_EFFECT_2", {230, 230}, "Jackpot");
    m_sprMaubinhBg = Image({}, "BG_ROTATE_1", {}, "Susun");
    m_sprMaubinh = Image({}, GetLanguage("T_MAUBINH") + "_1", {}, "SusunHands");
    m_sprMaubinh->object->Add<ClipPlayer>();
    panel_->object->SetActive(false);
}

void MaubinhBanner_05::Clear() {
    StopAll();
    // The title may still be waiting for its delayed start, which must not come once the panel is
    // hidden.
    CancelLater(CALLED(MauBinhStart));
    turning_.clear();
    panel_->object->SetActive(false);
}

// The panel stays active at alpha 0 until Clear; Begin makes it visible again.
void MaubinhBanner_05::FadeOut() { Start(RuvoCoroutines::AlphaChange(panel_, 0.f, 0.3f)); }

void MaubinhBanner_05::Begin() {
    Clear();
    panel_->object->SetActive(true);
    panel_->SetAlpha(1);
    // Dim may have faded these two, so a repeated celebration must bring them back. The other
    // light waits for AutoRotateLight.
    for (const auto& light : {m_sprMaubinhRotateLight, m_sprMaubinhBg}) light->SetAlpha(1);
    m_sprMaubinhAutoLight->SetAlpha(0);
    m_sprMaubinh->SetSprite("");
    turning_.push_back(Start(RuvoCoroutines::RotateZRoop(m_sprMaubinhRotateLight, -600, true)));
    turning_.push_back(
        Start(RuvoCoroutines::AniSprite(m_sprMaubinhBg, "BG_ROTATE_", 0.15f, 1, 7, CALL(AutoRotateLight))));
    // Half a second later this runs the override, if the derived class has one.
    Later(kFade, CALL(MauBinhStart));
}

void MaubinhBanner_05::AutoRotateLight() {
    m_sprMaubinhAutoLight->SetAlpha(1);
    turning_.push_back(Start(RuvoCoroutines::RotateZRoop(m_sprMaubinhAutoLight, -400, true)));
}

void MaubinhBanner_05::MauBinhStart() {
    constexpr int kTitles = 60;
    const std::string title = GetLanguage("T_MAUBINH") + "_";
    turning_.push_back(Start(RuvoCoroutines::AniSprite(m_sprMaubinh, title, 0.1f, 1, 8, kTitles)));
}

void PartnerMaubinhAnimaition_05::MaubinhAni() {
    Begin();
    Start(Dim());
}

Routine PartnerMaubinhAnimaition_05::Dim() {
    co_await Seconds(4);
    Announce(SOUNDIDX_05::GS_MOVINGMAUBIN);
    // The lights go one after another: three fades of half a second end 5.5 seconds after the
    // start. The title keeps showing.
    for (const auto& light : {m_sprMaubinhRotateLight, m_sprMaubinhAutoLight, m_sprMaubinhBg})
        co_await RuvoCoroutines::AlphaChange(Ref<Sprite>(light), false, kFade);
}

void MaubinhAnimaition_05::Build() {
    // The base class creates panel_, which the parts below go into.
    MaubinhBanner_05::Build();
    const auto in = In(panel_->object);
    m_sprMaubinhTigerLight = Image({0, 94}, "LIGHT_EFFECT_1", {240, 240}, "Jackpot");
    m_sprMaubinhTiger = Image({0, 94}, "TIGER_0", {}, "Susun");
    m_sprMaubinhCrown = Image({0, 174}, "WIN_CROWN", {104, 80}, "Winner");
    m_sprMaubinhCrownPos = Group({0, 70}, "crown");
    m_sprMaubinhEff = Image({}, "LIGHT_EFFECT_3", {420, 420}, "Jackpot");
    for (Sprite* part :
         {m_sprMaubinhTigerLight.get(), m_sprMaubinhTiger.get(), m_sprMaubinhCrown.get(), m_sprMaubinhEff.get()})
        part->object->SetActive(false);
}

void MaubinhAnimaition_05::MyMaubinhAni() {
    Begin();
    Start(Tiger());
}

void MaubinhAnimaition_05::MauBinhStart() {
    m_sprMaubinh->object->Get<ClipPlayer>()->Play("MaubinhSize");
    MaubinhBanner_05::MauBinhStart();
}

Routine MaubinhAnimaition_05::Tiger() {
    constexpr float kGrows = 0.4f, kStays = 2, kGone = 0.1f;
    m_sprMaubinhTigerLight->object->SetActive(true);
    co_await RuvoCoroutines::ScaleChange(m_sprMaubinhTigerLight, true, 0, 1, kGrows);
    m_sprMaubinhTigerLight->object->SetActive(false);
    for (const auto& part : {m_sprMaubinhTiger, m_sprMaubinhCrown}) part->object->SetActive(true);
    // Not awaited, so the tiger moves during the two seconds of the next wait.
    Start(RuvoCoroutines::AniSprite(m_sprMaubinhTiger, "TIGER_", 0.1f, 0, 8));
    co_await Seconds(kStays);
    m_sprMaubinhTiger->SetSprite("TIGER_0");
    co_await Seconds(kGone);
    m_sprMaubinhTiger->object->SetActive(false);
    // The move takes global positions, so an empty group in the scaled panel marks where the crown
    // comes to rest, 104 of the panel's units lower.
    co_await RuvoCoroutines::ObjGlobalMoveNormal(m_sprMaubinhCrown, kGone, m_sprMaubinhCrown->object->Position(),
                                                 m_sprMaubinhCrownPos->Position());
}

void MaubinhAnimaition_05::MaubinhStop() { Start(MaubinhSizeZero()); }

Routine MaubinhAnimaition_05::MaubinhSizeZero() {
    constexpr float kFlash = 0.1f;
    m_sprMaubinhEff->object->SetActive(true);
    co_await Seconds(kFlash);
    co_await RuvoCoroutines::ScaleChange(m_sprMaubinhEff, false, 0, 1, kFlash);
}

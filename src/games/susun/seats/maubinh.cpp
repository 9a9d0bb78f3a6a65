#include "games/susun/seats/maubinh.h"

#include "games/susun/language.h"
#include "games/susun/table_sounds.h"
#include "games/table/layers.h"
#include "ui/anim/ruvo.h"

void PartnerMaubinhAnimaition_05::Build() {
    panel_ = Layer({}, TableLayer::kEffects);
    panel_->object->SetLocalScale({0.7f, 0.7f, 1});
    const auto in = In(panel_->object);
    m_sprMaubinhRotateLight = Image({}, "LIGHT_EFFECT_0", {260, 260}, "Jackpot");
    m_sprMaubinhBg = Image({}, "BG_ROTATE_1", {}, "Susun");
    m_sprMaubinh = Image({}, GetLanguage("T_MAUBINH") + "_1", {}, "SusunHands");
    Clear();
}

void PartnerMaubinhAnimaition_05::Clear() {
    showing_.Stop();
    for (Running& turn : turning_) turn.Stop();
    panel_->object->SetActive(false);
}

void PartnerMaubinhAnimaition_05::MaubinhAni() {
    Clear();
    panel_->object->SetActive(true);
    showing_ = Start(Celebrate());
}

Routine PartnerMaubinhAnimaition_05::Celebrate() {
    constexpr int kTitles = 60;
    constexpr float kFade = 0.5f;
    const std::string title = GetLanguage("T_MAUBINH") + "_";
    for (const auto& light : {m_sprMaubinhRotateLight, m_sprMaubinhBg}) light->SetAlpha(1);
    m_sprMaubinh->SetSprite("");
    turning_[0] = Start(RuvoCoroutines::RotateZRoop(m_sprMaubinhRotateLight, -600, true));
    turning_[1] = Start(RuvoCoroutines::AniSprite(m_sprMaubinhBg, "BG_ROTATE_", 0.15f, 1, 7));
    co_await Seconds(kFade);
    turning_[2] = Start(RuvoCoroutines::AniSprite(m_sprMaubinh, title, 0.1f, 1, 8, kTitles));
    co_await Seconds(4 - kFade);
    Announce(SOUNDIDX_05::GS_MOVINGMAUBIN);
    co_await RuvoCoroutines::AlphaChange(m_sprMaubinhRotateLight, false, kFade);
    co_await RuvoCoroutines::AlphaChange(m_sprMaubinhBg, false, kFade);
}

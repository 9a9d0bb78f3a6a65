/*
 * Plays a burst of coins and stars with a sound while a picture of light turns and fades. Build
 * prepares everything once, and each later burst reuses the same particles and picture.
 */
#include "app/social/shop/get_gold.h"

#include "engine/device/audio.h"

namespace {

constexpr int kDepth = 940;  // above the window from which the gold comes
constexpr float kSeconds = 1.2f;

}  // namespace

void cGetGoldManager::Build() {
    object->Add<Panel>()->SetDepth(kDepth);
    m_objCoinEdge = Image({}, "REWARD_LIGHT", {460, 460}, "Rewards");
    m_objCoinEdge->SetEnabled(false);
    for (const char* sprite : {"COIN", "COIN_BIG", "STAR"}) {
        auto* burst = Group({}, sprite)->Add<Particles>();
        burst->SetDepth(NextDepth());
        burst->SetSprite("Common", sprite);
        burst->spread = 520;
        burst->seconds = kSeconds;
        particles_.emplace_back(burst);
    }
}

void cGetGoldManager::PlayGetGold() {
    // Ends a burst that is still running, so that two routines never turn and fade the same
    // picture.
    StopGetGold();
    for (const auto& burst : particles_) burst->Play();
    AudioClip::PlayOnce("Sound/SoundAcquire", Button::soundVolume);
    whirling_ = Start(Whirl());
}

void cGetGoldManager::StopGetGold() {
    for (const auto& burst : particles_) burst->Stop();
    whirling_.Stop();
    // A routine stopped midway doesn't reach its own last line, so the light is hidden here.
    m_objCoinEdge->SetEnabled(false);
}

Routine cGetGoldManager::Whirl() {
    m_objCoinEdge->SetEnabled(true);
    for (Progress passed{kSeconds}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        // At a share of 0.5 the light has turned by 90 degrees and is half transparent.
        m_objCoinEdge->object->SetLocalAngles({0, 0, -180 * share});
        m_objCoinEdge->SetAlpha(1 - share);
    }
    m_objCoinEdge->SetEnabled(false);
}

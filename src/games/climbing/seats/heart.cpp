/*
 * Draws a heart with a multiplier and animates how it appears, changes and closes. SetHeart and
 * HeartAni both go through Take, which stops running changes and puts the heart into its full,
 * visible state before an animation starts. Whether the heart counts as visible follows from the
 * alpha of its panel alone. fading_ holds the fade of that panel and changing_ the work on the
 * frames or the number, so each can be replaced without the other.
 */
#include "games/climbing/seats/heart.h"

#include "games/climbing/sounds.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {
constexpr const char* kFrames = "HEART_MISSION_";
constexpr int kFull = 6;
}  // namespace

void Heart::Build() {
    heartPanel = Layer(at_, TableLayer::kMarks + 1);
    const auto in = In(heartPanel->object);
    sprEff = Image({}, "LIGHT_EFFECT_0", {size_ * 1.8f, size_ * 1.8f}, "Jackpot");
    sprHeart = Image({}, kFrames + std::to_string(kFull), {size_, size_}, "Zivized");
    lb_multi = Text({0, 2}, static_cast<int>(size_), {}, {static_cast<int>(size_ * 0.42f), Style::kIvory, "bold"});
    lb_multi->SetEffect(Style::kInk, 2);
    pt_destroy = Group({0, -6}, "burst")->Add<Particles>();
    pt_destroy->SetDepth(NextDepth());
    pt_destroy->SetSprite("Zivized", kFrames + std::to_string(kFull));
    sprEff->object->SetActive(false);
    heartPanel->SetAlpha(0);
}

// Only the server knows the multiplier of some missions. They have a 1 here, and show no number.
void Heart::Write(int multi) {
    number = multi;
    lb_multi->SetText(multi > 1 ? "x" + std::to_string(multi) : "");
}

void Heart::Take(int multi) {
    // An older fade or number change would otherwise go on and overwrite the state set below.
    fading_.Stop();
    changing_.Stop();
    if (multi == 0) return heartPanel->SetAlpha(0);
    Write(multi);
    lb_multi->SetAlpha(1);
    sprHeart->SetSprite(kFrames + std::to_string(kFull));
    heartPanel->SetAlpha(1);
}

void Heart::SetHeart(int multi) { Take(multi); }

void Heart::HeartAni(int multi) {
    Take(multi);
    if (multi == 0) return;
    Announce(CardSound::GS_MISSION_START);
    Start(RuvoCoroutines::AniSprite(sprHeart, kFrames, 0.1f, 0, kFull));
    // Take has just made the number visible. It is hidden again, so that it can fade in after half
    // a second, when the heart has opened.
    lb_multi->SetAlpha(0);
    Start(RuvoCoroutines::StartDealyAlphaChange(lb_multi, 0, 1, true, 0.3f, 0.5f));
    Start(RotateImg(0.3f, 0.7f));
}

void Heart::HeartAniRev(float time) {
    changing_.Stop();
    AlphaChange(0, time);
    changing_ = Start(Close(time));
}

Routine Heart::Close(float time) {
    CC::AlphaTween(lb_multi, 0, time * 0.7f);
    for (int frame = kFull; frame >= 0; --frame) {
        sprHeart->SetSprite(kFrames + std::to_string(frame));
        // Frames 6 to 0 are seven steps, so a time of 0.7 seconds gives each 0.1 seconds.
        co_await Seconds(time / (kFull + 1));
    }
}

void Heart::SetHeartMulti(int multi) {
    // A hidden heart keeps its old number, as the change would end by fading a label that nobody
    // sees.
    if (multi == number || !IsVisible()) return;
    changing_.Stop();
    changing_ = Start(ChangeMulti(multi));
}

Routine Heart::ChangeMulti(int multi) {
    constexpr float kFade = 0.2f, kPause = 0.5f;
    co_await Seconds(kPause);
    co_await CC::AlphaTween(lb_multi, 0, kFade);
    // The text is swapped while the label is invisible, 0.7 seconds after the start. Until then
    // number holds the old value.
    Write(multi);
    co_await Seconds(kPause);
    co_await CC::AlphaTween(lb_multi, 1, kFade);
}

Running Heart::AlphaChange(float endAlpha, float time) {
    // Only one fade may drive the panel's alpha, so the latest call wins.
    fading_.Stop();
    return fading_ = CC::AlphaTween(heartPanel, endAlpha, time);
}

void Heart::LightRotate(float time, float delay) {
    Start(RotateImg(time, delay));
    Announce(CardSound::GS_RESULT_HEART);
}

Routine Heart::RotateImg(float time, float delay) {
    constexpr float kDegreesPerSecond = 900;
    co_await Seconds(delay);
    sprEff->object->SetActive(true);
    for (Progress passed{time}; !passed.Done(); co_await NextFrame())
        sprEff->object->SetAngleZ(kDegreesPerSecond * time * passed.Step());
    sprEff->object->SetActive(false);
}

/*
 * Shows two effects above the table: the number of cards a seat still holds, and coins flying from
 * one place to another. Both put their pictures on an effects layer and run as routines over
 * several frames. A new card count replaces the one on show, while coin flights run side by side
 * until they land or `ClearCoin` removes them.
 */
#include "games/zivized/ui/board_effects.h"

#include <algorithm>
#include <random>

#include "engine/motion/particles.h"
#include "games/zivized/layers.h"
#include "games/zivized/table_sounds.h"
#include "ui/anim/cc.h"

namespace {

float Random(float from, float to) {
    // Static, so the generator is seeded once and goes on from call to call.
    static std::minstd_rand random{std::random_device{}()};
    return std::uniform_real_distribution<float>(from, to)(random);
}

}  // namespace

void ViewCnt_01::Build() {
    panel_ = Layer({}, TableLayer::kEffects);
    const auto in = In(panel_->object);
    hand = Image({}, "HAND_1", {}, "Zivized");
    card = Image({}, "CARD_1", {}, "Zivized");
    panel_->SetAlpha(0);
}

void ViewCnt_01::ViewCard(int num, float time) {
    // The old run must end first, or two routines would move the same panel. Numbers outside 1 to
    // 3 are clamped, so 0 shows the picture for 1.
    showing_.Stop();
    showing_ = Start(Show(std::clamp(num, 1, kMost), time));
}

// The backs come up and turn to the number.
Routine ViewCnt_01::Show(int num, float time) {
    constexpr float kComes = 0.3f, kSway = 4;
    Announce(SOUNDIDX_01::GS_VIEW_CARD);
    hand->SetSprite("HAND_" + std::to_string(num));
    card->SetSprite("CARD_" + std::to_string(num));
    card->SetAlpha(0);
    CC::Scale(panel_, {0.5f, 0.5f, 1}, {1, 1, 1}, kComes);
    co_await CC::AlphaTween(panel_, 1, kComes);
    CC::AlphaTween(card, 1, kComes / 2);
    // The sway fills what is left of `time` after the entrance. With 2 seconds the panel comes for
    // 0.3, sways for 1.7 and then takes another 0.3 to fade.
    for (Progress passed{time - kComes}; !passed.Done(); co_await NextFrame())
        card->object->SetAngleZ(kSway * std::sin(passed.Step() * 4 * 3.14159f));
    co_await CC::AlphaTween(panel_, 0, kComes);
}

void CoinEffect_01::Build() {
    Instance = this;
    coins_ = Layer({}, TableLayer::kEffects)->object;
}

Running CoinEffect_01::CoinEff(Vec3 StartPos, Vec3 EndPos, int CoinCount, float MoveTime, float WaitTime,
                               Vec3 middlePos) {
    return Start(Launch(StartPos, EndPos, CoinCount, MoveTime, WaitTime, middlePos));
}

void CoinEffect_01::ClearCoin() {
    // The routines stop before their coins are destroyed, since `Fly` goes on using its coin in
    // every frame.
    StopAll();
    const auto flying = coins_->Children();
    for (Object* coin : flying) coin->Destroy();
}

Routine CoinEffect_01::Launch(Vec3 from, Vec3 to, int count, float moveTime, float wait, Vec3 middle) {
    constexpr float kApart = 50;
    co_await Seconds(wait);
    // Launching takes one half of the time and each flight the other. With 1 second and 10 coins,
    // one starts every 0.05 seconds and the last lands after about 1 second, plus the wait.
    const float flight = moveTime / 2;
    for (int k = 0; k < count; ++k) {
        co_await Seconds(flight / static_cast<float>(count));
        // Entered anew for each coin, so the scope isn't held across the wait above.
        const auto in = In(coins_.get());
        // Subtracting the layer's position leaves only the offset, in world units, that bends each
        // path differently.
        const Vec3 aside =
            coins_->LocalToWorld({Random(-kApart, kApart), Random(-kApart, kApart)}) - coins_->Position();
        Start(Fly(Image({}, "COIN"), from, to, flight, middle + aside));
        Announce(SOUNDIDX_01::GS_MOVING_MONEY);
    }
}

Routine CoinEffect_01::Fly(Ref<Sprite> coin, Vec3 from, Vec3 to, float time, Vec3 middle) {
    constexpr float kDegreesPerSecond = 1500;
    const float turned = Random(0, 360);
    coin->object->SetPosition(from);
    // Not awaited: the coin moves along the curve while the loop below spins it.
    CC::MoveBezier(coin, from, middle, to, time);
    for (Progress passed{time}; !passed.Done(); co_await NextFrame())
        coin->object->SetAngleZ(turned + kDegreesPerSecond * time * passed.Step());

    auto* burst = Object::Make("burst", coins_.get())->Add<Particles>();
    burst->object->SetPosition(to);
    burst->count = 6;
    burst->seconds = 0.4f;
    burst->spread = 60;
    burst->SetSprite("Common", "STAR");
    burst->Play();
    burst->object->DestroyAfter(0.5);
    coin->object->Destroy();
}

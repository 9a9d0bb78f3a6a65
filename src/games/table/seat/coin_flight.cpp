/*
 * Flies a shower of coins between two points in the world, with a burst where each one lands.
 * CoinEff starts Launch, which releases the coins over time and gives each its own Fly routine.
 * Coins and bursts share the layer made in Build, so ClearCoin can remove them together.
 */
#include "games/table/seat/coin_flight.h"

#include <algorithm>
#include <random>

#include "engine/motion/particles.h"
#include "games/table/layers.h"
#include "games/table/table_events.h"
#include "ui/anim/cc.h"

namespace {

float Random(float from, float to) {
    static std::minstd_rand random{std::random_device{}()};
    return std::uniform_real_distribution<float>(from, to)(random);
}

}  // namespace

void CoinFlight::Build() {
    Instance = this;
    coins_ = Layer({}, TableLayer::kEffects)->object;
}

// Takes the first entry that `times` reaches, so `from` must run from high to low. With the
// defaults, 12 misses 20 and 15 but reaches 10, which gives 25 coins; below the last entry there
// are none.
int CoinFlight::CountFor(int64_t times, const std::array<int, 6>& from) {
    constexpr std::array kCoins{45, 35, 25, 15, 10, 5};
    const auto step = std::ranges::find_if(from, [=](int least) { return times >= least; });
    return step == from.end() ? 0 : kCoins[step - from.begin()];
}

Running CoinFlight::CoinEff(Vec3 StartPos, Vec3 EndPos, int CoinCount, float MoveTime, float WaitTime, Vec3 middlePos) {
    return Start(Launch(StartPos, EndPos, CoinCount, MoveTime, WaitTime, middlePos));
}

void CoinFlight::ClearCoin() {
    // Stopped first, so that no launch adds coins afterwards and no flight goes on with a
    // destroyed one.
    StopAll();
    const auto flying = coins_->Children();
    for (Object* coin : flying) coin->Destroy();
}

Routine CoinFlight::Launch(Vec3 from, Vec3 to, int count, float moveTime, float wait, Vec3 middle) {
    constexpr float kApart = 50;
    co_await Seconds(wait);
    const float flight = moveTime / 2;
    int gone = 0;
    for (Progress passed{flight}; gone < count; co_await NextFrame()) {
        // The coins due by now: with 10 coins and a move time of 2, one starts every 0.1 seconds
        // during the first second. A long frame starts several at once.
        const int due = static_cast<int>(passed.Step() * static_cast<float>(count));
        for (; gone < due; ++gone) {
            const auto in = In(coins_.get());
            const Vec3 aside =
                coins_->LocalToWorld({Random(-kApart, kApart), Random(-kApart, kApart)}) - coins_->Position();
            Start(Fly(Image({}, "COIN"), from, to, flight, middle + aside));
            Announce(TableCue::kMovingMoney);
        }
    }
}

Routine CoinFlight::Fly(Ref<Sprite> coin, Vec3 from, Vec3 to, float time, Vec3 middle) {
    constexpr float kDegreesPerSecond = 1500;
    const float turned = Random(0, 360);
    coin->object->SetPosition(from);
    static const Curve faster{{{0, 0}, {1, 1, 2, 2}}};
    CC::MoveBezier(coin, from, middle, to, time, faster);
    for (Progress passed{time}; !passed.Done(); co_await NextFrame())
        coin->object->SetAngleZ(turned + kDegreesPerSecond * time * passed.Step());
    CoinDis(to);
    coin->object->Destroy();
}

void CoinFlight::CoinDis(Vec3 EndPos) {
    auto* burst = Object::Make("burst", coins_.get())->Add<Particles>();
    burst->object->SetPosition(EndPos);
    burst->count = 6;
    burst->seconds = 0.4f;
    burst->spread = 60;
    burst->SetSprite("Common", "STAR");
    burst->Play();
    burst->object->DestroyAfter(0.5);
}

#include "games/table/winner_show.h"

#include <algorithm>

#include "engine/motion/particles.h"
#include "engine/motion/tween.h"

namespace {

constexpr float kComes = 0.3f, kGoes = 0.3f, kShortest = 0.8f, kDark = 0.55f;
constexpr float kSpot = 420, kFar = 2400;
constexpr Vec2 kBanner{0, 96};  // of one's own win: above the cards in the middle

}  // namespace

Routine WinnerShow::Show(HandWon won) {
    co_await Seconds(won.delay);
    if (!won.seat || won.seconds < kShortest) co_return;
    std::erase_if(stages_, [](const auto& stage) { return !stage; });
    Panel* stage = Layer({}, depth_);
    const bool first = stages_.empty();
    stages_.push_back(stage->object);
    const Vec2 seat = object->WorldToLocal(won.seat->Position());
    {
        const auto in = In(stage->object);
        if (first) BuildDark(seat);
        BuildWinner(won, seat);
    }
    stage->SetAlpha(0);
    Tween::Fade(stage, 1, kComes);
    Tween::Fade(stage, 0, kGoes).Delay(won.seconds - kGoes);
    stage->object->DestroyAfter(won.seconds);
}

// A hole in the dark, and the dark around it.
void WinnerShow::BuildDark(Vec2 around) {
    Image(around, "WIN_SPOT", {kSpot, kSpot}, "Winner")->SetAlpha(kDark);
    const float side = (kSpot + kFar) / 2;
    for (const auto& [at, size] : {std::pair{Vec2{0, side}, Vec2{kSpot + 2 * kFar, kFar}},
                                   {Vec2{0, -side}, Vec2{kSpot + 2 * kFar, kFar}},
                                   {Vec2{side, 0}, Vec2{kFar, kSpot}},
                                   {Vec2{-side, 0}, Vec2{kFar, kSpot}}})
        Image(around + at, "WALL", size)->SetColor(Color::Hex(0x06180F, kDark));
}

void WinnerShow::BuildWinner(const HandWon& won, Vec2 at) {
    constexpr float kTurn = 40;  // degrees in a second
    Sprite* halo = Image(at, "WIN_HALO", {}, "Winner");
    Tween::RotateBy(halo->object, kTurn * won.seconds, won.seconds).With(Ease::kLinear);
    Sprite* crown = Image(at + Vec2{0, 150}, "WIN_CROWN", {}, "Winner");
    Tween::Move(crown->object, at + Vec2{0, 100}, kComes).With(Ease::kOutBack);

    const Vec2 ribbon = won.mine ? kBanner : at - Vec2{0, 118};
    Object* banner = Group(ribbon);
    {
        const auto in = In(banner);
        const Style::Type type{won.mine ? 52 : 34, Style::kGold, "title"};
        Label* amount = Text({0, 7}, 600, won.amount, type);
        amount->SetEffect(Style::kInk, 2);
        const float high = won.mine ? 112 : 84;
        Sprite* cloth = Image({}, won.mine ? "WIN_RIBBON_OWN" : "WIN_RIBBON",
                              {std::max(240.f, amount->PrintedSize().x + 130), high}, "Winner");
        cloth->SetDepth(amount->Depth() - 1);
    }
    banner->SetLocalScale({0.3f, 0.3f, 1});
    Tween::Scale(banner, {1, 1, 1}, kComes).With(Ease::kOutBack);
    Throw(won.mine ? kBanner : at, won.mine ? 900 : 420, won.mine ? 22 : 9);
}

// Confetti of all four suits.
void WinnerShow::Throw(Vec2 from, float spread, int count) {
    for (const char* suit : {"CONFETTI_S", "CONFETTI_H", "CONFETTI_D", "CONFETTI_C"}) {
        auto* confetti = Group(from)->Add<Particles>();
        confetti->SetDepth(NextDepth());
        confetti->SetSprite("Winner", suit);
        confetti->count = count;
        confetti->seconds = 1.8f;
        confetti->spread = spread;
        confetti->gravity = 520;
        confetti->Play();
    }
}

void WinnerShow::Clear() {
    StopAll();
    for (const auto& stage : std::exchange(stages_, {}))
        if (stage) stage->Destroy();
}

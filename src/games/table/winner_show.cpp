#include "games/table/winner_show.h"

#include <algorithm>

#include "engine/motion/particles.h"
#include "engine/motion/tween.h"
#include "games/table/layers.h"

namespace {

constexpr float kComes = 0.3f, kGoes = 0.3f, kShortest = 0.8f, kDark = 0.55f;
constexpr float kSpot = 420, kFar = 2400, kEdge = 636, kHighest = 310, kLowest = -160;

}  // namespace

Routine WinnerShow::Show(HandWon won) {
    co_await Seconds(won.delay);
    if (won.seconds < kShortest) co_return;
    std::erase_if(stages_, [](const auto& stage) { return !stage; });
    Panel* stage = Layer({}, TableLayer::kEffects);
    const bool first = stages_.empty();
    stages_.push_back(stage->object);
    const Vec2 seat = object->WorldToLocal(won.seat);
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
    // On a corner of the picture, as far up as the screen goes.
    const float above = std::max(at.y + 82 - kHighest, 0.f);
    const Vec2 crowned{std::max(at.x - 60 - above, 66 - kEdge), at.y + 82 - above};
    Sprite* crown = Image(crowned + Vec2{-20, 60}, "WIN_CROWN", {}, "Winner");
    crown->object->SetAngleZ(20);
    Tween::Move(crown->object, crowned, kComes).With(Ease::kOutBack);
    const bool low = at.y < kLowest;  // there the ribbon goes over the crown
    BuildRibbon(won, won.mine ? banner_ : at + Vec2{0, low ? 190.f : -146.f});
    Throw(won.mine ? banner_ : at, won.mine ? 900 : 420, won.mine ? 22 : 9);
}

void WinnerShow::BuildRibbon(const HandWon& won, Vec2 at) {
    Object* banner = Group(at);
    const auto in = In(banner);
    Sprite* cloth = Image({}, won.mine ? "WIN_RIBBON_OWN" : "WIN_RIBBON", {240, won.mine ? 112.f : 84.f}, "Winner");
    Label* amount = Text({0, won.mine ? 9.f : 7.f}, 600, won.amount, {won.mine ? 52 : 34, Style::kGold, "title"});
    amount->SetEffect(Style::kInk, 2);
    cloth->SetWidth(std::max(240, static_cast<int>(amount->PrintedSize().x) + 130));
    const float room = kEdge - static_cast<float>(cloth->Width()) / 2;
    banner->SetLocalPosition({std::clamp(at.x, -room, room), at.y});
    banner->SetLocalScale({0.3f, 0.3f, 1});
    Tween::Scale(banner, {1, 1, 1}, kComes).With(Ease::kOutBack);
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

/*
 * Queues bets and sends them out as labels at short, uneven intervals. A bet moves from waiting_
 * to flying_ and leaves through Arrive, whether its tween ends or Land cuts it short. The owner
 * must set placeOf and onCount before bets come in.
 */
#include "games/mini/flying_bets.h"

#include <random>

#include "core/text/global_functions.h"
#include "engine/motion/tween.h"

namespace {

constexpr int kMostWaiting = 11, kColumns = 4;
constexpr float kBetween = 0.5f, kRise = 0.4f, kFall = 0.6f;
constexpr Style::Type kLabel{20, {}, "bold"};

std::mt19937 dice{std::random_device{}()};
float Random(float from, float to) { return std::uniform_real_distribution<float>(from, to)(dice); }

// The colour shows how large a bet is.
Color ColorOf(int64_t money) {
    if (money >= 50'000'000) return {1, 0.75f, 0};
    if (money >= 5'000'000) return {0.87f, 0.33f, 1};
    if (money >= 500'000) return {0.3f, 0.79f, 0.45f};
    return {0.36f, 0.66f, 1};
}

}  // namespace

void FlyingBets::Add(MiniBet bet) {
    // Eleven waiting bets for a side are the limit. A further one skips the flight but is still
    // counted, so the totals stay right.
    if (std::ranges::count(waiting_, bet.side, &MiniBet::side) >= kMostWaiting) return onCount(bet);
    waiting_.push_back(std::move(bet));
}

void FlyingBets::Land() {
    while (!flying_.empty()) Arrive(flying_.begin()->first);
    // Flights are settled first, then the queue is emptied before its bets are reported.
    for (const MiniBet& bet : std::exchange(waiting_, {})) onCount(bet);
}

void FlyingBets::Clear() {
    waiting_.clear();
    for (auto& [flight, bet] : std::exchange(flying_, {}))
        if (bet.second) bet.second->Destroy();
}

void FlyingBets::OnFrame() {
    if (waiting_.empty()) return;
    loopTime += Clock::Step();
    if (loopTime <= kBetween) return;
    // Starting between 0 and 0.2 instead of at 0 makes the next gap vary between about 0.3 and 0.5
    // seconds.
    loopTime = Random(0, 0.2f);
    // The side of the oldest bet gets its turn. With toEachSide, every other side that has a
    // waiting bet joins in.
    std::set<BetPosition> sides{waiting_.front().side};
    if (toEachSide)
        for (const MiniBet& bet : waiting_) sides.insert(bet.side);
    for (const BetPosition side : sides) {
        const auto next = std::ranges::find(waiting_, side, &MiniBet::side);
        Fly(*next);
        waiting_.erase(next);
    }
}

// Two bets in a row to the same side never take the same column.
void FlyingBets::Fly(const MiniBet& bet) {
    const Vec2 to = placeOf(bet.side);
    int& column = columns_[bet.side];
    // The step is 1, 2 or 3 and never 4, so the column must change. From column 3, a step of 2
    // leads to 5 % 4 = 1.
    column = (column + 1 + static_cast<int>(Random(0, 2.99f))) % kColumns;
    // Mirrors the start for sides right of the middle: with start.x = 80, a side at x = 150 gets
    // -80.
    const Vec2 inwards{to.x > 0 ? -start.x : start.x, start.y};
    const Vec2 aside{30 * static_cast<float>(column) - 45 + Random(-10, 10), Random(-10, 0)};
    Object* label = Group(to + inwards + aside, "OtherBet");
    {
        const auto in = In(label);
        Label* name = Text({0, 12}, 200, bet.nick, kLabel);
        Label* money = Text({0, -12}, 200, cGlobalFunctions::GetSeptString(bet.money / 100) + "G", kLabel);
        name->SetColor(ColorOf(bet.money));
        for (Label* line : {name, money}) line->SetEffect({0, 0, 0}, 2);
    }
    const int flight = ++flights_;
    flying_[flight] = {bet, label};
    if (countsAtOnce) onCount(bet);
    Tween::MoveBy(label, {0, 50}, kRise).Then(Tween::Move(label, to, kFall)).End([self = Ref(this), flight] {
        if (self) self->Arrive(flight);
    });
}

void FlyingBets::Arrive(int flight) {
    // Taking the entry out makes each flight arrive once. If Land or Clear was faster than the
    // tween, nothing is found and the bet isn't counted again.
    const auto landed = flying_.extract(flight);
    if (landed.empty()) return;
    if (landed.mapped().second) landed.mapped().second->Destroy();
    if (!countsAtOnce) onCount(landed.mapped().first);
}

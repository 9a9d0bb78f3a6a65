#include "games/mini/dice/tumble.h"

namespace {

constexpr float kStep = 1.f / 240, kGravity = 42, kHalf = 0.5f;
constexpr float kInertia = 1.f / 6;  // of a cube of mass 1 and edge 1
constexpr float kRough = 0.35f, kBounce = 0.45f;
constexpr float kRim = 1.45f, kApart = 1.32f;      // largest distance from the plate's middle, smallest between dice
constexpr float kFlight = 2.1f, kSettling = 0.5f;  // seconds until calming begins, and how long it takes
const Vec3 kUp{0, 1, 0};

// Returns the direction of the side that faces up, in the die's own axes.
Vec3 UpperSide(const Tumble::Die& die) {
    const Vec3 up = die.turn.Back()(kUp);
    const float x = std::abs(up.x), y = std::abs(up.y), z = std::abs(up.z);
    if (x >= y && x >= z) return {std::copysign(1.f, up.x), 0, 0};
    if (y >= z) return {0, std::copysign(1.f, up.y), 0};
    return {0, 0, std::copysign(1.f, up.z)};
}

void Push(Tumble::Die& die, const Vec3& arm, const Vec3& impulse) {
    die.speed = die.speed + impulse;
    die.spin = die.spin + Cross(arm, impulse) * (1 / kInertia);
}

// Returns the impulse in the direction `way` that changes the speed of the point at `arm` by 1.
float Weight(const Vec3& arm, const Vec3& way) {
    const Vec3 lever = Cross(arm, way);
    return 1 / (1 + Dot(lever, lever) / kInertia);
}

}  // namespace

Tumble::Tumble(unsigned seed) : random_(seed) {
    for (int i = 0; i < kDice; ++i) {
        const float angle = 2.1f * static_cast<float>(i) + 0.5f;
        dice_[i].at = {std::cos(angle) * 0.9f, kHalf, std::sin(angle) * 0.9f};
        dice_[i].turn = Turn::About(kUp, angle);
    }
}

Vec3 Tumble::SideOf(int number) {
    static const Vec3 sides[] = {{}, {0, -1, 0}, {0, 0, 1}, {1, 0, 0}, {-1, 0, 0}, {0, 0, -1}, {0, 1, 0}};
    return number >= 1 && number <= 6 ? sides[number] : sides[0];
}

int Tumble::TopOf(const Die& die) {
    const Vec3 side = die.paint.Back()(UpperSide(die));
    for (int number = 1; number <= 6; ++number)
        if (Dot(SideOf(number), side) > 0.9f) return number;
    return 0;
}

// Simulates the throw in advance to learn which sides will end on top, and puts the wanted numbers there.
void Tumble::Throw(const std::array<int, kDice>& numbers) {
    for (Die& die : dice_) {
        die.speed = {Random(-3, 3), Random(11, 14), Random(-3, 3)};
        die.spin = RandomSpin(18);
        die.landed = false;
    }
    passed_ = left_ = 0;
    thrown_ = true;
    Tumble rehearsal = *this;
    while (rehearsal.thrown_) rehearsal.Step();
    for (int i = 0; i < kDice; ++i)
        if (const Vec3 side = SideOf(numbers[i]); side != Vec3{})
            dice_[i].paint = Turn::Between(side, UpperSide(rehearsal.dice_[i]));
}

void Tumble::Knock() {
    Die& die = dice_[random_() % kDice];
    die.speed.y = Random(4, 7);
    die.spin = RandomSpin(9);
}

void Tumble::Run(float seconds) {
    for (left_ += seconds; left_ >= kStep; left_ -= kStep) Step();
}

void Tumble::Step() {
    for (Die& die : dice_) {
        die.speed.y -= kGravity * kStep;
        die.at = die.at + die.speed * kStep;
        die.turn = (Turn::About(die.spin, die.spin.Length() * kStep) * die.turn).Straight();
        HitFloor(die);
        HitRim(die);
    }
    for (int i = 0; i < kDice; ++i) HitEachOther(dice_[i], dice_[(i + 1) % kDice]);
    if (!thrown_) return;
    passed_ += kStep;
    if (passed_ > kFlight) Calm((passed_ - kFlight) / kSettling);
}

// Slows the dice and turns them a little towards lying flat. At the end they lie flat and still. `share` is the part of
// the settling time that has passed.
void Tumble::Calm(float share) {
    thrown_ = share < 1;
    for (Die& die : dice_) {
        const float part = thrown_ ? 0.06f : 1;
        const Vec3 side = die.turn(UpperSide(die));
        const Turn rest = Turn::Between(side, kUp);
        die.turn = (Turn::About(rest.v, 2 * std::acos(std::min(rest.w, 1.f)) * part) * die.turn).Straight();
        die.speed = die.speed * (1 - part);
        die.spin = die.spin * (1 - part);
        if (!thrown_) die.at.y = kHalf;
    }
}

void Tumble::HitFloor(Die& die) {
    float deepest = 0;
    const bool falls = die.speed.y < -3;
    for (int corner = 0; corner < 8; ++corner) {
        const auto half = [=](int bit) { return corner & bit ? kHalf : -kHalf; };
        const Vec3 arm = die.turn({half(1), half(2), half(4)});
        const float height = die.at.y + arm.y;
        if (height >= 0) continue;
        deepest = std::min(deepest, height);
        const Vec3 speed = die.speed + Cross(die.spin, arm);
        if (speed.y >= 0) continue;
        const float bounce = speed.y < -3 ? kBounce : 0;
        const float push = -(1 + bounce) * speed.y * Weight(arm, kUp);
        Push(die, arm, {0, push, 0});
        const Vec3 slide{speed.x, 0, speed.z};
        if (const float pace = slide.Length(); pace > 0.01f) {
            const Vec3 way = slide * (1 / pace);
            Push(die, arm, way * -std::min(kRough * push, pace * Weight(arm, way)));
        }
    }
    if (deepest == 0) return;
    die.at.y -= deepest;
    die.landed |= falls;
    die.spin = die.spin * (1 - 2 * kStep);
    die.speed.x *= 1 - 2 * kStep, die.speed.z *= 1 - 2 * kStep;
}

void Tumble::HitRim(Die& die) {
    const Vec3 out{die.at.x, 0, die.at.z};
    const float far = out.Length();
    if (far <= kRim) return;
    const Vec3 way = out * (1 / far);
    die.at = die.at - way * (far - kRim);
    const float pace = Dot(die.speed, way);
    if (pace > 0) die.speed = die.speed - way * (pace * (1 + kBounce));
}

// Two dice hit each other as if they were balls.
void Tumble::HitEachOther(Die& a, Die& b) {
    const Vec3 between = b.at - a.at;
    const float apart = between.Length();
    if (apart >= kApart || apart == 0) return;
    const Vec3 way = between * (1 / apart);
    a.at = a.at - way * ((kApart - apart) / 2);
    b.at = b.at + way * ((kApart - apart) / 2);
    const float pace = Dot(a.speed - b.speed, way);
    if (pace <= 0) return;
    a.speed = a.speed - way * (pace * (1 + kBounce) / 2);
    b.speed = b.speed + way * (pace * (1 + kBounce) / 2);
}

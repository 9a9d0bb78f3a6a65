#pragma once
#include <algorithm>
#include <array>
#include <random>

#include "games/mini/dice/turn.h"

// Three dice on a round plate, as they fall, bounce and roll. Lengths are edges of a die; y goes up, z to the viewer.
// The same seed makes the same throw.
class Tumble {
public:
    static constexpr int kDice = 3;
    struct Die {
        Vec3 at, speed, spin;
        Turn turn;   // of the body
        Turn paint;  // how the numbers lie on the body
        bool landed = false;
    };

    explicit Tumble(unsigned seed = 1);

    // Throws them so that these numbers end on top. What is no number of a die ends anyhow.
    void Throw(const std::array<int, kDice>& numbers);
    // Knocks one into the air.
    void Knock();
    void Run(float seconds);
    // The throw has ended: they lie flat.
    bool AtRest() const { return !thrown_; }
    // How many of them have come down again.
    int Landed() const { return static_cast<int>(std::ranges::count(dice_, true, &Die::landed)); }
    const std::array<Die, kDice>& Dice() const { return dice_; }
    int Top(int die) const { return TopOf(dice_[die]); }
    static int TopOf(const Die& die);

    // Where a number is painted, before the numbers are turned on the body.
    static Vec3 SideOf(int number);

private:
    void Step();
    void Calm(float share);
    static void HitFloor(Die& die);
    static void HitRim(Die& die);
    static void HitEachOther(Die& a, Die& b);
    float Random(float from, float to) { return std::uniform_real_distribution<float>(from, to)(random_); }
    Vec3 RandomSpin(float most) { return {Random(-most, most), Random(-most, most), Random(-most, most)}; }

    std::mt19937 random_;
    std::array<Die, kDice> dice_;
    float passed_ = 0, left_ = 0;
    bool thrown_ = false;
};

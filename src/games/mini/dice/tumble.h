#pragma once
#include <algorithm>
#include <array>
#include <random>

#include "games/mini/dice/turn.h"

// Simulates three dice that fall, bounce and roll on a round plate. Lengths are in edges of a die; y points up, z to
// the viewer. The same seed and the same calls make the same throw.
class Tumble {
public:
    static constexpr int kDice = 3;
    struct Die {
        Vec3 at, speed, spin;
        Turn turn;   // how the body is turned
        Turn paint;  // how the numbers are turned on the body
        bool landed = false;
    };

    explicit Tumble(unsigned seed = 1);

    // Throws the dice so that these numbers end on top. For a number that no die has, any side may end on top.
    void Throw(const std::array<int, kDice>& numbers);
    // Knocks one of the dice into the air.
    void Knock();
    void Run(float seconds);
    // Whether no throw is running.
    bool AtRest() const { return !thrown_; }
    // Returns how many dice have landed since the throw.
    int Landed() const { return static_cast<int>(std::ranges::count(dice_, true, &Die::landed)); }
    const std::array<Die, kDice>& Dice() const { return dice_; }
    int Top(int die) const { return TopOf(dice_[die]); }
    static int TopOf(const Die& die);

    // Returns the direction from the die's middle to the side with this number, before `paint` turns the numbers.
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

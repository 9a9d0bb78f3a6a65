/*
 * Steps a simulation of three dice by hand until they rest. It checks that they rise, then land on
 * the requested numbers, close to the middle and clear of each other, and that numbers no die has
 * still let them settle.
 */
#include "games/mini/dice/tumble.h"

#include <gtest/gtest.h>

namespace {

TEST(TumbleTest, DiceShowTheRequestedNumbersWithAnySeed) {
    for (unsigned seed = 1; seed <= 72; ++seed) {
        // The 72 seeds go twice through the 36 pairs of the first two numbers. Seed 8, for
        // example, asks for 3, 2 and 4.
        const int first = 1 + static_cast<int>(seed % 6);
        const std::array numbers{first, 1 + static_cast<int>(seed / 6 % 6), 7 - first};
        Tumble dice(seed);
        dice.Knock();
        dice.Run(0.3f);
        dice.Throw(numbers);
        float highest = 0;
        while (!dice.AtRest()) {
            dice.Run(1.f / 60);
            for (const auto& die : dice.Dice()) highest = std::max(highest, die.at.y);
        }
        EXPECT_GT(highest, 1.5f);
        for (int i = 0; i < 3; ++i) {
            const auto& die = dice.Dice()[i];
            EXPECT_EQ(dice.Top(i), numbers[i]) << "seed " << seed;
            EXPECT_NEAR(die.at.y, 0.5f, 0.01f);
            EXPECT_LT(std::hypot(die.at.x, die.at.z), 1.6f);
            EXPECT_GT((die.at - dice.Dice()[(i + 1) % 3].at).Length(), 1.1f) << "seed " << seed;
        }
    }
}

TEST(TumbleTest, DiceComeToRestWithImpossibleNumbers) {
    Tumble dice(3);
    dice.Throw({0, 7, -255});
    dice.Run(10);
    EXPECT_TRUE(dice.AtRest());
}

}  // namespace

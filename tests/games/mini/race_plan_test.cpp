/*
 * Checks how the server's plans for three snails become timetables and an order of arrival. Parts
 * builds a plan and Race joins three of them with a winner. The tests then read positions from
 * each TimeTable and compare the places, also for plans that are empty, zero or negative.
 */
#include "games/mini/snail/race_plan.h"

#include <gtest/gtest.h>

namespace {

using enum BetPosition;
using Plan = List<st00_SR_RACE>;

// Each pair holds the milliseconds for a stretch and its range, which counts relative to the sum
// of all ranges.
Plan Parts(std::initializer_list<std::pair<int, int>> parts) {
    Plan plan;
    for (const auto& [time, range] : parts) plan.push_back({0, 0, time, range, 0});
    return plan;
}

RacePlan Race(Plan red, Plan blue, Plan yellow, BetPosition winner) {
    return RacePlan({{}, std::move(red), std::move(blue), std::move(yellow), winner, 0});
}

TEST(RacePlanTest, SnailCoversEachStretchInItsPlannedTime) {
    const TimeTable table(Parts({{2000, 10}, {1000, 30}}), 1);
    EXPECT_FLOAT_EQ(table.Seconds(), 3);
    // The first stretch is 10 of 40 parts of the track, 862 * 10 / 40 = 215.5, and half of its two
    // seconds have passed.
    EXPECT_FLOAT_EQ(table.At(1), 107.75f);
    EXPECT_FLOAT_EQ(table.At(2), 215.5f);
    EXPECT_FLOAT_EQ(table.At(2.5f), 215.5f + 323.25f);
    EXPECT_FLOAT_EQ(table.At(3), 862);
    // Times outside the race are held at its ends.
    EXPECT_FLOAT_EQ(table.At(99), 862);
    EXPECT_FLOAT_EQ(table.At(-1), 0);
}

TEST(RacePlanTest, TheServersWinnerComesInFirstWhateverThePlansSay) {
    const Plan fast = Parts({{1000, 1}}), slow = Parts({{9000, 1}}), none;
    // These plans have no usable total of time or range, so a plain division could give infinity
    // or no number at all.
    const Plan odd = Parts({{-5000, -3}, {0, 0}}), still = Parts({{4000, 0}, {4000, 0}});
    for (const BetPosition winner : {RED, BLUE, YELLOW}) {
        for (const auto& [red, blue, yellow] : {std::tuple(fast, slow, slow),
                                                {slow, fast, none},
                                                {none, none, none},
                                                {odd, still, fast},
                                                {odd, odd, odd}}) {
            const RacePlan race = Race(red, blue, yellow, winner);
            EXPECT_EQ(race.places[0], winner);
            float before = -1;
            for (const BetPosition snail : race.places) {
                const TimeTable& table = race.Of(snail);
                // Strictly greater, so no two snails may arrive together.
                EXPECT_GT(table.Seconds(), before);
                before = table.Seconds();
                EXPECT_TRUE(std::isfinite(table.At(before / 2)));
                EXPECT_NEAR(table.At(before), TimeTable::kTrack, 0.01);
            }
        }
    }
    // A slow winner keeps its planned 9 seconds; it is the faster losers that have to arrive
    // later.
    EXPECT_FLOAT_EQ(Race(slow, fast, fast, RED).Of(RED).Seconds(), 9);
}

TEST(RacePlanTest, EqualTimesStillGiveDistinctPlaces) {
    const Plan same = Parts({{3000, 1}});
    const auto places = [&](BetPosition winner) { return Race(same, same, same, winner).places; };
    EXPECT_EQ(places(RED), (std::array{RED, BLUE, YELLOW}));
    // The order is as if the winner had traded places with the leader of red, blue, yellow.
    EXPECT_EQ(places(YELLOW), (std::array{YELLOW, BLUE, RED}));
    EXPECT_EQ(places(BLUE), (std::array{BLUE, RED, YELLOW}));
    // Without a winner the times alone decide: 2, 3 and 4 seconds.
    EXPECT_EQ(Race(same, Parts({{4000, 1}}), Parts({{2000, 1}}), NONE).places, (std::array{YELLOW, RED, BLUE}));
}

}  // namespace

/*
 * Checks the list of main messages as a whole, and the type that carries money as two 32-bit
 * halves.
 */
#include <set>

#include "protocol/main/all.h"
#include "tests/net/message_checks.h"

namespace {

TEST(MainMessages, EveryIdIsUsedOnceAndChecked) {
    std::set<int> ids;
    MainMessages::Each([&]<class Message>() {
        const int id = static_cast<int>(Message::id);
        EXPECT_TRUE(ids.insert(id).second) << id << " is used twice";
        EXPECT_TRUE(checks::Checked().contains(id)) << id << " is in no list of tests/net/messages";
    });
}

TEST(MainMessages, MoneySplitsTowardZeroAndJoinsIn64Bits) {
    for (const auto& [amount, high, low] : {std::tuple<int64_t, int, int>{250'000'000'000, 2500, 0},
                                            {3'000'000'000, 30, 0},
                                            {123'456'789, 1, 23'456'789},
                                            {-150'000'000, -1, -50'000'000},
                                            {-50'000'000, 0, -50'000'000}}) {
        // The unit is 100,000,000: -150,000,000 gives -1 and -50,000,000, so both halves carry the
        // sign. Joining 2500 of them needs 64 bits, as the product doesn't fit in 32.
        const st00_INT64 money = amount;
        EXPECT_EQ(money.nHI, high);
        EXPECT_EQ(money.nLO, low);
        EXPECT_EQ(int64_t{money}, amount);
    }
}

}  // namespace

#include <map>
#include <set>

#include "protocol/main/all.h"
#include "tests/net/message_checks.h"

namespace {

TEST(MainMessages, EveryIdIsUsedOnceAndChecked) {
    std::set<PK> ids;
    std::map<std::pair<int, bool>, int> perServer;
    MainMessages::Each([&]<class Message>() {
        constexpr bool isRequest = requires(Message m) { m.send(); };
        ids.insert(Message::id);
        EXPECT_TRUE(checks::Checked().contains(static_cast<int>(Message::id))) << "is in no list of tests/net/messages";
        ++perServer[{static_cast<int>(Message::id) / 10000, isRequest}];
    });
    EXPECT_EQ(ids.size(), 345u);
    EXPECT_EQ(perServer, (std::map<std::pair<int, bool>, int>{{{0, false}, 152},
                                                              {{99, false}, 15},
                                                              {{98, false}, 8},
                                                              {{50, false}, 27},
                                                              {{0, true}, 108},
                                                              {{99, true}, 14},
                                                              {{98, true}, 7},
                                                              {{50, true}, 14}}));
    EXPECT_EQ(static_cast<int>(PK::PACKET_MAX), 500641);
}

TEST(MainMessages, MoneySplitsTowardZeroAndJoinsIn64Bits) {
    for (const auto& [amount, high, low] : {std::tuple<int64_t, int, int>{250'000'000'000, 2500, 0},
                                            {3'000'000'000, 30, 0},
                                            {123'456'789, 1, 23'456'789},
                                            {-150'000'000, -1, -50'000'000},
                                            {-50'000'000, 0, -50'000'000}}) {
        const st00_INT64 money = amount;
        EXPECT_EQ(money.nHI, high);
        EXPECT_EQ(money.nLO, low);
        EXPECT_EQ(int64_t{money}, amount);
    }
}

}  // namespace

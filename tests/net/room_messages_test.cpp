/*
 * Checks small rules of the room protocol: names found by message id, the size limit for sending,
 * level gauges, lists of times and card numbers. Most tests run a table of inputs through one
 * function. The chat test also replaces the global log sink while it runs.
 */
#include "engine/base/log.h"
#include "message_checks.h"
#include "protocol/room/social.h"
#include "protocol/room/susun.h"
#include "protocol/room/times.h"
#include "protocol/room/zivized.h"

namespace {

TEST(RoomMessages, MessageNameIsFoundByItsId) {
    for (const auto& [id, name] : {std::pair(360001, "R_36_CONNECTED"),
                                   {370137, "R_37_CHAIRSTATE"},
                                   {370237, "R_37_DMROUND"},
                                   {380144, "S_38_SET_VOICE"},
                                   {380238, "R_38_DMGIVEUPBUYIN"},
                                   {390136, "R_39_GAMERESULT"},
                                   {400150, "R_40_LASTCARDSCORE"},
                                   {410150, ""},
                                   {970400, "S_97_REQ_CHEAT"}})
        EXPECT_EQ(RoomMessageName(id), name);
}

TEST(RoomMessages, ARequestThatDoesNotFitIsNotSent) {
    const S_36_SETJOKBO cards{.nOVER = 1, .lCARDS = {BoardCard(1), BoardCard(2)}};
    EXPECT_EQ(wire::SizeOf(cards), Body(cards).size());

    std::string logged;
    // The new sink writes to a local string, so the old one has to be back before the test
    // returns.
    const auto log = std::exchange(EngineLog::sink, [&](const std::string& line) { logged = line; });
    const auto sent = [](size_t id, size_t text) {
        S_41_REQ_CHAT chat{.szREQID = std::string(id, 'i'), .szMSG = std::string(text, 't')};
        chat.send();
        return chat.nIDX != 0;
    };
    // 32,760 characters in all still fit and one more does not. A refused request keeps nIDX at 0.
    EXPECT_TRUE(sent(16'000, 16'760));
    EXPECT_FALSE(sent(16'000, 16'761));
    EXPECT_NE(logged.find("410013"), std::string::npos);
    EXPECT_FALSE(sent(0, 32'768));
    EngineLog::sink = log;
}

TEST(RoomRecords, TheLevelGaugeStaysBetweenEmptyAndFull) {
    // 150 lies 50 into a range of 200, which gives 0.25. The last case has an empty range, where a
    // division would be by zero.
    for (const auto& [point, from, to, gauge] :
         {std::tuple(150, 100, 300, 0.25), {50, 100, 300, 0.}, {400, 100, 300, 1.}, {5, 100, 100, 0.}})
        EXPECT_EQ((stLEVEL{.stPOINT = point, .stMIN_POINT = from, .stMAX_POINT = to}.Gauge()), gauge);
}

TEST(RoomRecords, TimesAreReadByPositionOrByKey) {
    const List<stTIME> times{{2, 500}, {25, 1500}, {200, 7}};
    EXPECT_FLOAT_EQ(SecondsAt(times, 1), 1.5f);
    EXPECT_EQ(SecondsAt(times, 3), 0);

    StoredTimes<EM_TIME> stored;
    stored.Store(times);
    // A second list replaces only the times of its own keys: key 2 becomes 250 ms, key 25 keeps
    // 1500.
    stored.Store({{2, 250}});
    EXPECT_FLOAT_EQ(stored.Get(EM_TIME::MONEY_MOVE), 0.25f);
    EXPECT_FLOAT_EQ(stored.Get(EM_TIME::CARD_OPEN), 1.5f);
    EXPECT_FLOAT_EQ(stored.Get(EM_TIME::JOKBO_VIEW, 0.1f), 0.1f);
}

TEST(RoomCards, HaveANumberInTheDeck) {
    // Each type takes 13 numbers, (type - 1) * 13 + no, so {1, 4} is 40. A no or type out of range
    // gives 0.
    for (const auto& [no, type, value] :
         {std::tuple(1, 1, 1), {13, 4, 52}, {1, 4, 40}, {0, 3, 0}, {14, 1, 0}, {2, 5, 0}, {53, 1, 0}})
        EXPECT_EQ(CardValue(stCARD{no, type}), value);
    for (int value = 1; value <= 52; ++value) EXPECT_EQ(CardValue(CardOf(value)), value);
    EXPECT_EQ(CardValue(CardOf(53)), 0);
    // This card type counts from 0, so 51 is the last card and becomes 52.
    EXPECT_EQ(CardValue(st41_PT_CARD{0}), 1);
    EXPECT_EQ(CardValue(st41_PT_CARD{51}), 52);
    EXPECT_EQ(CardValue(st41_PT_CARD{52}), 0);
}

}  // namespace

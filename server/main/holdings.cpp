#include "server/main/holdings.h"

#include <algorithm>

namespace {

st00_QUEST01 Quest(const char* code, const char* icon, const char* title, const char* message, int done, int goal,
                   int gold) {
    const st00_INT64 reward = gold * 100;
    return {code, icon, title, message, done, goal, reward.nHI, reward.nLO, done >= goal};
}

st00_GIFTDATA01 Gift(int number, const char* nick, int sex, int gold, const char* message) {
    const st00_INT64 money = gold * 100;
    return {0, number, nick, sex, {}, money.nHI, money.nLO, message, 1, number};
}

}  // namespace

Holdings::Holdings()
    : gifts{Gift(1, "Ayu", 1, 50, "Thanks for the game!"),
            Gift(2, "Parlour", 9, 300, "Welcome to the practice tables.")} {
    quests[0] = {Quest("D1", "ACHK_NN", "Say hello", "Come to the main screen today.", 1, 1, 20),
                 Quest("D2", "GCNT_NN", "Warm up", "Play five hands of Zivized.", 3, 5, 50),
                 Quest("D3", "A100_NN", "Hunter", "Win a hundred gold from others.", 100, 100, 80),
                 Quest("D4", "GDTM_NN", "Take your time", "Stay for thirty minutes.", 12, 30, 40),
                 Quest("D5", "ALLQ_NN", "A full day", "Finish every quest of the day.", 2, 4, 200)};
    quests[1] = {Quest("W1", "ALIN_WK", "All or nothing", "Go all in ten times.", 4, 10, 300),
                 Quest("W2", "JH01_WK", "Straight ahead", "Win with a straight in Zivized.", 1, 1, 250)};
    quests[2] = {Quest("M1", "JH05_MT", "Royal", "Win a hand of Hold'em with a royal flush.", 0, 1, 5'000),
                 Quest("M2", "GCNT_MT", "Regular", "Play two thousand hands.", 1'500, 2'000, 2'000)};
    quests[3] = {Quest("S1", "DW10_NN", "Bone collector", "Win ten hands of Domino.", 6, 10, 500)};
}

int Holdings::Claimable() const {
    int count = 0;
    for (const auto& tab : quests)
        count += static_cast<int>(std::ranges::count_if(tab, [](const auto& quest) { return quest.nQUESTSTATE == 1; }));
    return count;
}

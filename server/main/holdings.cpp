/*
 * Keeps the record of the hands played and derives the quests from it. Played() updates one record
 * for the game and one under "" for all games together. Quests() computes progress from these
 * records at each call, so only the claimed codes are stored, and Claimable() counts in the same
 * result.
 */
#include "server/main/holdings.h"

#include <algorithm>

namespace {

using Record = Holdings::Record;

struct Quest {
    const char *code, *icon, *title, *message;
    int goal, gold;
    int64_t (*done)(const Record&);  // null: counts the finished quests before it in the list
    const char* game = "";
};

int64_t Came(const Record&) { return 1; }
int64_t Hands(const Record& record) { return record.Hands(); }
int64_t Wins(const Record& record) { return record.wins; }
// Whole gold from silver: 9'999 silver count as 99, so a goal of 100 isn't reached yet.
int64_t Gold(const Record& record) { return record.won / 100; }

// One list for each tab, in the order of Quests(). D5 must stay behind the other daily quests, and
// its goal of 4 must match their number, because its progress is the count of finished quests
// before it.
const std::vector<Quest> kQuests[] = {
    {{"D1", "ACHK_NN", "Say hello", "Come to the main screen today.", 1, 20, Came},
     {"D2", "GCNT_NN", "Warm up", "Play five hands of Zivized.", 5, 50, Hands, "41"},
     {"D3", "A100_NN", "Hunter", "Win a hundred gold from others.", 100, 80, Gold},
     {"D4", "GCNT_NN", "Take your time", "Play thirty hands.", 30, 40, Hands},
     {"D5", "ALLQ_NN", "A full day", "Finish every quest of the day.", 4, 200, nullptr}},
    {{"W1", "GCNT_WK", "Winning habit", "Win fifty hands.", 50, 300, Wins},
     {"W2", "JH01_WK", "Straight ahead", "Win ten hands of Zivized.", 10, 250, Wins, "41"}},
    {{"M1", "JH05_MT", "Royal", "Win a hundred hands of Hold'em.", 100, 5'000, Wins, "38"},
     {"M2", "GCNT_MT", "Regular", "Play two thousand hands.", 2'000, 2'000, Hands}},
    {{"S1", "DW10_NN", "Tile collector", "Win ten hands of Domino.", 10, 500, Wins, "37"}}};

// `gold` is converted to silver. `number` must differ between gifts, because they are taken by it.
st00_GIFTDATA01 Gift(int number, const char* nick, int sex, int gold, const char* message) {
    const st00_INT64 money = gold * 100;
    return {0, number, nick, sex, {}, money.nHI, money.nLO, message, 1, number};
}

}  // namespace

Holdings::Holdings()
    : gifts{Gift(1, "Ayu", 1, 50, "A little something to start with."),
            Gift(2, "Parlour", 9, 300, "Welcome to the practice tables.")} {}

void Holdings::Played(const std::string& game, int64_t won) {
    // `game` must not be empty, or both pointers would lead to the same record and the hand would
    // count twice. Adding the second entry leaves the first pointer valid, as map elements don't
    // move.
    for (Record* record : {&records_[game], &records_[""]}) {
        // A hand that changes nothing counts as a loss. After 500, -300 and 0 there are 1 win and
        // 2 losses, with `best` and `won` both 500.
        ++(won > 0 ? record->wins : record->losses);
        record->best = std::max(record->best, won);
        record->won += std::max<int64_t>(won, 0);
    }
}

Record Holdings::RecordAt(const std::string& game) const {
    // `find` instead of `[]`, so that asking about a game never played adds no entry.
    const auto found = records_.find(game);
    return found == records_.end() ? Record{} : found->second;
}

std::array<List<st00_QUEST01>, 4> Holdings::Quests() const {
    std::array<List<st00_QUEST01>, 4> tabs;
    for (size_t tab = 0; tab < tabs.size(); ++tab)
        for (const Quest& quest : kQuests[tab]) {
            const auto before = std::ranges::count_if(tabs[tab], [](const auto& one) { return one.nQUESTSTATE > 0; });
            // Capped at the goal, so equality below means finished: 7 hands for D2 show as 5 of 5.
            // The state is 0 while open, 1 when finished and 2 once claimed.
            const int64_t done = std::min<int64_t>(quest.done ? quest.done(RecordAt(quest.game)) : before, quest.goal);
            const st00_INT64 reward = quest.gold * 100;
            tabs[tab].push_back({quest.code, quest.icon, quest.title, quest.message, static_cast<int>(done), quest.goal,
                                 reward.nHI, reward.nLO, questsClaimed.contains(quest.code) ? 2 : done == quest.goal});
        }
    return tabs;
}

int Holdings::Claimable() const {
    int count = 0;
    for (const auto& tab : Quests())
        count += static_cast<int>(std::ranges::count_if(tab, [](const auto& quest) { return quest.nQUESTSTATE == 1; }));
    return count;
}

/*
 * Shows a player the quests and the daily reward, and pays for them. AddQuests binds each request
 * to a handler, which works on the holdings of the session's player and sends the new state back.
 * A quest's own state tells whether its reward is waiting (1) or paid (2), while the steps of the
 * daily reward are worked out anew each time from the number of hands and the set of claimed
 * steps. Both ways of paying mark the reward as taken before the money moves.
 */
#include <algorithm>

#include "server/main/desks.h"
#include "server/main/words.h"

namespace {

// Counts from the current quest states, so a caller that changes a state must do it first, as
// Claim does. With five quests, two in state 1 and one in state 2, a tab gets 3 as done, 5 as
// total and 2 as waiting.
List<st00_QUESTTAB01> Tabs(const Holdings& own) {
    List<st00_QUESTTAB01> tabs;
    for (const auto& quests : own.Quests()) {
        const auto in = [&](int state) {
            return static_cast<int>(
                std::ranges::count_if(quests, [=](auto& quest) { return quest.nQUESTSTATE == state; }));
        };
        tabs.push_back({static_cast<int>(tabs.size()) + 1, in(1) + in(2), static_cast<int>(quests.size()), in(1), 0});
    }
    return tabs;
}

// `tab` counts from 1 and isn't checked here, so a caller must keep it within the lists. The texts
// are translated in a copy, and the holdings keep the English ones, which are the keys for the
// next translation.
List<st00_QUEST01> Quests(const Player& player, int tab) {
    return Translated(player, player.holdings.Quests()[tab - 1], &st00_QUEST01::szTITLE, &st00_QUEST01::szMESSAGE);
}

void Claim(Session& s, const std::string& code) {
    auto& own = s.player->holdings;
    for (auto& quests : own.Quests())
        for (auto& quest : quests) {
            // A repeated request for the same quest finds state 2 here and pays nothing.
            if (quest.szQUESTCODE != code || quest.nQUESTSTATE != 1) continue;
            quest.nQUESTSTATE = 2;
            own.questsClaimed.insert(code);
            const int64_t money = quest.nREWARDMONEY_H * st00_INT64::kUnit + quest.nREWARDMONEY_L;
            // `before` is set before the expression for `after` adds the reward, so the message
            // carries both balances.
            const st00_INT64 before = s.player->money, after = s.player->money += money;
            s.connection.Send(R_00_SUCC_QUESTREWARD01{Tabs(own), quest, before.nHI, before.nLO, after.nHI, after.nLO});
            s.connection.Send(R_00_REF_QUESTNOTICE01{own.Claimable()});
        }
}

// The steps of the daily reward. The first one needs no hands.
R_00_SHOW_ATTENDINFO01 Attendance(const Player& player, bool opens) {
    constexpr int kGold[] = {100, 200, 300, 500, 1'000, 2'000}, kHand = 20;  // kHand: percent of a step for each hand
    R_00_SHOW_ATTENDINFO01 info{
        opens, {}, 1, Translated(player, "Play every day. The more days in a row, the more each step pays.")};
    // One gauge fills the six steps in turn, 100 for each. With 7 hands it is 240: steps 1 and 2
    // are full, step 3 is at 40 and the others are at 0. Step 6 is full from 25 hands on.
    const int gauge = 100 + kHand * player.holdings.RecordAt("").Hands();
    for (int i = 0; i < 6; ++i) {
        const int reached = std::clamp(gauge - 100 * i, 0, 100);
        info.lGAGELIST.push_back(
            {i + 1, reached, kGold[i] * 100, reached == 100 && !player.holdings.stepsClaimed.contains(i + 1) ? 1 : 2});
    }
    return info;
}

}  // namespace

void ShowQuests(Session& s) {
    s.connection.Send(R_00_SHOW_QUESTFRAME01{Translated(*s.player, "Finish a quest to get its reward."),
                                             Tabs(s.player->holdings), Quests(*s.player, 1)});
}

void AddQuests(Answers& answers) {
    answers.On<S_00_REQ_QUESTLIST01>([](Session& s, const auto&) { ShowQuests(s); });
    answers.On<S_00_REQ_QUESTTAB01>([](Session& s, const auto& request) {
        // Quests uses the tab as an index, so a number from the client is forced into 1 to 4
        // first.
        const int tab = std::clamp<int>(request.nTABIDX, 1, 4);
        s.connection.Send(R_00_REF_QUESTLIST01{tab, Quests(*s.player, tab)});
    });
    answers.On<S_00_REQ_QUESTREWARD01>([](Session& s, const auto& request) { Claim(s, request.szQUESTCODE); });
    answers.On<S_00_REQ_ATTENDINFO01>([](Session& s, const auto&) { s.connection.Send(Attendance(*s.player, true)); });
    answers.On<S_00_REQ_ATTENDREWARD01>([](Session& s, const auto& request) {
        auto& own = s.player->holdings;
        // The steps are built again on the server, so the client's request only names a step, and
        // the amount and the right to it come from here.
        const auto before = Attendance(*s.player, false);
        const int step = request.nSTEP;
        // The range must be tested first, because the step is then used as an index. A button
        // other than 1 means that the step isn't full or was claimed before.
        if (step < 1 || step > 6 || before.lGAGELIST[step - 1].nBTN_RECEIVE != 1) return;
        own.stepsClaimed.insert(step);
        Pay(s, int64_t{before.lGAGELIST[step - 1].nREWARDMONEY_L} * before.nATTENDDAYS);
        s.connection.Send(Attendance(*s.player, false));
    });
}

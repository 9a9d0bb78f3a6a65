/*
 * Registers pictures of the two mini games, dice ("51") and the snail race ("52"), on top of the
 * main screen. Screen signs in and keeps the practice server's own rounds out; from then on the
 * pictures announce the messages that a server would send. Dice and Snails add an opened game to
 * that, and each picture goes on with taps, a throw or a race. Messages of one round carry the
 * same round number, 101 for the dice and 77 for the snails.
 */
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "engine/scene/object.h"
#include "protocol/main/snails.h"
#include "tools/looks/looks.h"

namespace {

using Show = std::function<void(Driver&)>;
using enum TAIXIUSTEP;

// The loops below index this directly, the longest up to 8, so a list of more than ten rows would
// need more names.
const char* const kNicks[] = {"Budi", "Citra", "Dewa", "Eka", "Fajar", "Gita", "Hendra", "Intan", "Joko", "Budi"};
constexpr const char* kNick = "Ayu Lestari";
// Given both to the practice server's player and to the opened games, so that the balance agrees
// everywhere.
constexpr int64_t kMoney = 12'345'600;

void Step(const char* game, TAIXIUSTEP step, int time = 0) {
    Announce(R_00_MINI_STEP{game, static_cast<int>(step), time});
}

// Opens the main screen. Its mini games are set up by the pictures instead of the server.
Show Screen(Show then) {
    return [then](Driver& driver) {
        // Resets each setting from the first to the last, both included. It counts through the
        // enum, so the order of its values matters, and one added in between is reset too.
        for (int panel = CONFIGIDX::DICE_BETLIST; panel <= CONFIGIDX::SNAIL_HISTORY_INFO; ++panel)
            Config::setInt(panel, 0);
        // Asked for before signing in, so that the server is already quiet when the main screen
        // opens.
        Practice().Wish("mini silence");
        SignIn(driver, "Login");
        // The login ID belongs to the player who has just signed in, so this can't be moved before
        // SignIn.
        Practice().players[cGlobalInfos::GetLoginID()].money = kMoney;
        driver.Wait("OnGift", 20);
        driver.Run(3);
        Announce(R_00_MINIGAMELIST{{{"51", 1}, {"52", 1}}});
        then(driver);
    };
}

List<st00_BUTTONSET> Chips() {
    List<st00_BUTTONSET> chips;
    // The slots run from 7 for 10'000 to 14 for 10'000'000.
    int slot = 7;
    for (const int64_t money : {10'000, 50'000, 100'000, 500'000, 1'000'000, 2'000'000, 5'000'000, 10'000'000})
        chips.push_back({slot++, 1, "", money});
    return chips;
}

void DiceBets() {
    R_00_DS_BETLIST list;
    // The amounts jump in a cycle of three, with factors 1, 21 and 41: the first rows are 50'000,
    // 2'100'000 and 6'150'000, then 200'000. Row 4 is the player's own, with 5'250'000.
    for (int i = 0; i < 9; ++i)
        list.lLIST.push_back({i, 1 + i % 2, "12:30:" + std::to_string(11 + i), i == 4 ? kNick : kNicks[i],
                              50'000 * (i + 1) * (i % 3 * 20 + 1), 0});
    Announce(list);
    R_00_DS_RANK ranks;
    for (int i = 0; i < 8; ++i) ranks.lRANKS.push_back({i + 1, kNicks[i], "", 900'000'000 / (i + 1)});
    Announce(ranks);
}

void DiceHistory(int rounds) {
    R_00_DS_HISTORY history{.nHICNT = 48, .nLOWCNT = 52};
    for (int i = 0; i < rounds; ++i) {
        // Gives varied dice without chance, so the picture is the same each time. For i = 4 they
        // are 5, 3 and 5, together 13, which counts as 2; for i = 5 they are 6, 2 and 1, together
        // 9, which counts as 1. A total of 10 still counts as 1.
        const int a = 1 + i * 7 % 6, b = 1 + i * 5 % 6, c = 1 + i * 11 % 5;
        history.lHISTORYS.push_back({i + 1, a, b, c, a + b + c, a + b + c > 10 ? 2 : 1});
    }
    Announce(history);
    Announce(R_00_MINI_BET_RESULT_HIS{
        "51", {{99, "12:28:40", 2, 5'000'000}, {97, "12:27:10", 1, -1'250'000}, {96, "12:26:02", 1, 0}}});
}

void OpenDice(TAIXIUSTEP step, int seconds) {
    Announce(R_00_DS_GAMEINFO{kNick,
                              static_cast<int>(step),
                              seconds,
                              Chips(),
                              {83'500'000, {}, 14},
                              {61'250'000, {1'000'000, 500'000}, 9},
                              101,
                              kMoney});
    DiceHistory(100);
}

// The defaults open a round in the middle of betting. One second passes before `then` runs, which
// counts against the seconds given here: dice_last_seconds starts with 5 and uses 1 + 3 + 0.9 of
// them.
Show Dice(Show then, TAIXIUSTEP step = IS_BET, int seconds = 18) {
    return Screen([=](Driver& driver) {
        OpenDice(step, seconds);
        driver.Run(1);
        then(driver);
    });
}

// Needs the game opened by OpenDice, whose round number 101 it repeats. 2, 3 and 5 make 10, so the
// result is 1, as in DiceHistory.
void ThrowDice(Driver& driver, double until) {
    Announce(R_00_DS_RESULT_DICE{101, 2, 3, 5, 10, 1, 1});
    driver.Run(until);
}

void OpenSnails(TAIXIUSTEP step, int seconds) {
    Announce(R_00_SR_GAMEINFO{"ayu",
                              kNick,
                              static_cast<int>(step),
                              seconds,
                              20,
                              Chips(),
                              {{3, 12'000'000, 0, 250}, {4, 24'000'000, 500'000, 500}, {5, 12'000'000, 0, 250}},
                              77,
                              kMoney,
                              10'000,
                              20'000'000,
                              1950,
                              5});
    R_00_SR_HISTORY history{.nRED_PER = 35, .nBLUE_PER = 31, .nYELLOW_PER = 34};
    // The rounds are numbered from -23 to 76, so that the last one comes right before the current
    // round, 77.
    for (int i = 0; i < 100; ++i) history.lHISTORYS.push_back({i - 23, 3 + i * i % 3, 3 + (i * i + 1) % 3, 5});
    Announce(history);
}

Show Snails(Show then, TAIXIUSTEP step = IS_BET, int seconds = 14) {
    return Screen([=](Driver& driver) {
        OpenSnails(step, seconds);
        driver.Run(1);
        then(driver);
    });
}

// Ends the betting, then announces the race and lets it run for the given seconds, so the pictures
// differ only in how far it has come. The third numbers add up to 8500 for blue and to 9500 for
// red and yellow, and the winner is 4. Changing them also changes what snail_finish shows after
// 8.6 seconds.
void Race(Driver& driver, double until) {
    R_00_SR_RACE_INFO race{.stGAME_IDX = 77, .nWINNER = 4};
    race.lSNAIL_RED = {{0, 0, 3000, 30, 0}, {1, 0, 2000, 4, 1}, {2, 0, 4500, 40, 0}};
    race.lSNAIL_BLUE = {{0, 0, 3500, 25, 0}, {1, 0, 2000, 25, 0}, {2, 0, 3000, 40, 0}};
    race.lSNAIL_YELLOW = {{0, 0, 4500, 50, 0}, {1, 0, 2500, 20, 0}, {2, 0, 2500, 30, 0}};
    Step("52", IS_BET_END);
    Announce(race);
    driver.Run(until);
}

const Looks mini{
    {"mini_entries", Screen([](Driver&) {
         Announce(R_00_DS_SEC{12});
         Step("52", IS_BET, 12);
     }),
     0.5},
    {"mini_entries_last", Screen([](Driver& driver) {
         Announce(R_00_DS_RESULT_DICE{0, 6, 4, 1, 11, 0, 0});
         Race(driver, 12);
     }),
     0.5},
    {"mini_entries_rest", Screen([](Driver&) {
         // Screen has already announced both games. An empty list comes first, then one with the
         // snails alone.
         Announce(R_00_MINIGAMELIST{});
         Announce(R_00_DS_SEC{12});
         Announce(R_00_MINIGAMELIST{{{"52", 1, 0, 0, 0, 1}}});
     }),
     0.2},
    {"dice_bet", Dice([](Driver& driver) {
         driver.Tap("Chip#4");
         driver.Run(0.4);
         driver.Tap("Chip#3");
         Announce(R_00_DS_OTHERBET{{{0, 1, "Budi", "12:30:11", 60'000'000, 0}, {0, 2, "Eka", "12:30:12", 700'000, 0}}});
     }),
     1.1},
    {"dice_panels", Dice([](Driver& driver) {
         // The panels are opened before the bets, ranks and chat lines are announced, so that
         // these arrive while the panels are there.
         for (const char* button : {"OnBetList", "OnChat", "OnRanking"}) driver.Tap(button);
         driver.Run(0.3);
         DiceBets();
         Announce(R_00_MINI_CHAT{"51", CHATTYPE::NORMAL, "Budi", "Low again? I don't believe it."});
         Announce(R_00_MINI_CHAT{"51", CHATTYPE::NORMAL, kNick, "High, of course!"});
         Announce(R_00_MINI_CHAT{"", CHATTYPE::SYSTEM, "System", "The games pause at midnight."});
     }),
     0.6, true},
    {"dice_history", Dice([](Driver& driver) {
         driver.Tap("OnHistory");
         driver.Run(0.3);
         driver.Tap("OnTotal");
         // OpenDice has announced the same rounds before; they are sent again now that the totals
         // are open.
         DiceHistory(100);
     }),
     1.5},
    {"dice_own_results", Dice([](Driver& driver) {
         driver.Tap("OnHistory");
         driver.Run(0.3);
         driver.Tap("OnDice");
     }),
     0.5},
    {"dice_last_seconds", Dice([](Driver& driver) { driver.Run(3); }, IS_BET, 5), 0.9},
    {"dice_tumble", Dice([](Driver& driver) { ThrowDice(driver, 1.5); }, IS_BET_END, 0), 0.01},
    {"dice_result", Dice([](Driver& driver) { ThrowDice(driver, 4); }, IS_BET_END, 0), 0.3},
    {"dice_win",
     Dice(
         [](Driver& driver) {
             ThrowDice(driver, 4);
             Step("51", IS_PERSONAL_RESULT);
             // The new balance has to include the win: 12'345'600 + 2'500'000 = 14'845'600.
             Announce(R_00_DS_RESULT_MONEY{kNick, 1, "12:31:00", 2'500'000, kMoney + 2'500'000});
         },
         IS_BET_END, 0),
     1},
    {"snail_wait", Snails([](Driver&) {}), 0.2},
    {"snail_bet", Snails([](Driver& driver) {
         driver.Tap("OnRed");
         driver.Run(0.6);
         driver.Tap("Chip#4");
     }),
     0.5},
    {"snail_confirm", Snails([](Driver& driver) {
         driver.Tap("OnYellow");
         driver.Run(0.6);
         driver.Tap("Chip#7");
         driver.Tap("OnBet");
     }),
     0.5},
    {"snail_start", Snails([](Driver& driver) { Race(driver, 1); }), 0.1},
    {"snail_race", Snails([](Driver& driver) { Race(driver, 4.2); }), 0.1},
    {"snail_finish", Snails([](Driver& driver) { Race(driver, 8.6); }), 0.3},
    {"snail_win", Snails([](Driver& driver) {
         Race(driver, 10.5);
         Step("52", IS_PERSONAL_RESULT, 2000);
         // OpenSnails put 500'000 on 4, the winner of the race. The win of 475'000 and that stake
         // make the 975'000 added to the balance.
         Announce(R_00_SR_RESULT_MONEY{"ayu", kNick, 1, "12:31:00", 475'000, kMoney + 975'000});
     }),
     1},
    {"snail_panels", Snails([](Driver& driver) {
         driver.Tap("OnHistory");
         driver.Tap("OnBetList");
         driver.Run(0.3);
         R_00_SR_BETLIST bets;
         for (int i = 0; i < 5; ++i)
             bets.lLIST.push_back({i, 3 + i % 3, i == 1 ? kNick : kNicks[i], "12:30:1" + std::to_string(i), 250'000});
         Announce(bets);
         // Announces the game once more, with the panels open and 9 seconds left instead of 14.
         OpenSnails(IS_BET, 9);
     }),
     1.5, true},
};

}  // namespace

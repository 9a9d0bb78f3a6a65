#include <algorithm>

#include "core/text/tables/card_table.h"
#include "games/susun/flow/showdown.h"
#include "games/susun/timers.h"
#include "games/table/seat/coin_flight.h"

// Scoops: a player who lost all three lines to another player pays that player once more.

namespace {

constexpr int64_t kMost = 1'000'000'000'000'000'000;
constexpr int kTimes = 2, kCoins = 5;
constexpr Color kGrey{0.7f, 0.7f, 0.7f};

}  // namespace

void Showdown_05::ResultAllkill(const R_36_RESULTALLKILL& scoops) {
    SusunState& table = Susun();
    table.gStep = GAME_STEP_05{scoops.nSTEP};
    if (table.m_nResultNum == 0) table.m_nResultNum = kLines;
    if (!scoops.lUSER.empty()) scoopTimes_.Store(scoops.lUSER.front().lANITIME);
    Announce(SOUNDIDX_05::GS_ALLKILL_1);
    for (const auto& player : Player_05::players) player->ShowLine(0);
    const auto own = std::ranges::find(scoops.lUSER, table.nMySerial,
                                       [](const st36_RESULT_ALLKILL& user) { return int{user.stUSER.nSERIAL}; });
    const bool involved = own != scoops.lUSER.end() && !(own->lKILL.empty() && own->lKILLED.empty());
    involved ? OwnScoops(*own) : OtherScoops(scoops.lKILLINFO);
    for (const st36_ALLKILL& user : scoops.lKILLINFO) {
        ShowTotal(user.stUSER.nSERIAL, user.stRESULTTOTAL);
        for (const st36_ALLKILL& by : user.lTOUSER) ShowTotal(by.stUSER.nSERIAL, by.stRESULTTOTAL);
        if (involved) NameOthers(user);
    }
}

// Names the scoops between other players, so that it is clear where each amount comes from.
void Showdown_05::NameOthers(const st36_ALLKILL& scooped) {
    Player_05* loser = Player_05::FindBySerial(scooped.stUSER.nSERIAL);
    for (const st36_ALLKILL& by : scooped.lTOUSER) {
        const Player_05* winner = Player_05::FindBySerial(by.stUSER.nSERIAL);
        if (loser && winner && !loser->IsMe() && !winner->IsMe()) loser->AllKillEffCreat(kTimes, winner->szID());
    }
}

void Showdown_05::Scooped(Player_05& loser, Player_05& winner) {
    const float view = scoopTimes_.Get(EM_TIME::JOKBO_VIEW), move = scoopTimes_.Get(EM_TIME::MONEY_MOVE);
    const Vec3 from = loser.MoneyPos(), to = winner.MoneyPos();
    loser.AllKillEffCreat(kTimes, winner.szID());
    CoinFlight::Instance->CoinEff(from, to, kCoins, move, view * 2, Mix(from, to, 0.5f) + Vec3{0.2f, 0.3f});
}

// Shows what a seat has won or lost, including its scoops. The server may repeat a total, so one that is already shown
// is skipped. If the amounts of the lines were not shown here, only the sum is.
void Showdown_05::ShowTotal(int serial, int64_t total) {
    const Player_05* player = Player_05::FindBySerial(serial);
    if (!player || player->total->LastMoney == total) return;
    const GroupTimers timer(Timers_05::kResultTime);
    const float view = scoopTimes_.Get(EM_TIME::JOKBO_VIEW), move = scoopTimes_.Get(EM_TIME::MONEY_MOVE);
    if (Susun().bMiddleJoin || Susun().ReconnectResultcount)
        return player->total->NumberSetImageRolling(total, timer(0), timer(view));
    player->total->Add(total - player->total->LastMoney, TextOf(GAMELTEXTUIIDX::T_SCOOP), total,
                       timer(view * 2 + move / 2), timer(view));
}

// Shows the scoops that the player has won or lost.
void Showdown_05::OwnScoops(const st36_RESULT_ALLKILL& own) {
    const GroupTimers timer(Timers_05::kResultTime);
    const float view = scoopTimes_.Get(EM_TIME::JOKBO_VIEW), move = scoopTimes_.Get(EM_TIME::MONEY_MOVE);
    Player_05& me = *Player_05::players[0];
    int64_t others = 0;
    const auto each = [&](const List<st36_ALLKILL>& users, bool won) {
        for (const st36_ALLKILL& user : users) {
            Player_05* player = Player_05::FindBySerial(user.stUSER.nSERIAL);
            if (!player || player->IsMe()) continue;
            others += user.stKILLMONEY;
            won ? Scooped(*player, me) : Scooped(me, *player);
        }
    };
    each(own.lKILL, true);
    each(own.lKILLED, false);
    others = std::clamp(others, -kMost, kMost);
    Start(RollingSound(SOUNDIDX_05::GS_ROLLINGMONEY_SHOT, timer, view));
    Start(RollingSound(SOUNDIDX_05::GS_ROLLINGMONEY_LONG, timer, view * 2 + move / 2));
    if (!Susun().ReconnectResultcount)  // if the player has just come back, the gap already includes the scoops
        me.SetGapMoney(std::clamp(me.l_HistoryMoney - others, -kMost, kMost));
    if (!own.lKILLED.empty())
        for (int slot = 0; slot < kSlots; ++slot) CardManager_05::Instance->At(0, slot).SetTintColor(kGrey);
}

// Shows the scoops between other players.
void Showdown_05::OtherScoops(const List<st36_ALLKILL>& scooped) {
    const GroupTimers timer(Timers_05::kResultTime);
    const float view = scoopTimes_.Get(EM_TIME::JOKBO_VIEW);
    for (const st36_ALLKILL& user : scooped) {
        Player_05* loser = Player_05::FindBySerial(user.stUSER.nSERIAL);
        for (const st36_ALLKILL& by : user.lTOUSER) {
            Player_05* winner = Player_05::FindBySerial(by.stUSER.nSERIAL);
            if (!loser || !winner) continue;
            Scooped(*loser, *winner);
            loser->AllKillEffAplahClear(2 * view, view);
        }
    }
    const float move = scoopTimes_.Get(EM_TIME::MONEY_MOVE);
    Start(RollingSound(SOUNDIDX_05::GS_ROLLINGMONEY_LONG, timer, view * 2 + move / 2));
}

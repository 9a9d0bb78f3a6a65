/*
 * Makes up dice rounds locally: it announces invented results and times, and keeps a list of bets
 * with the sum on each side and the excess of the larger side.
 */
#include "games/mini/dice/tester.h"

#include <fmt/chrono.h>

#include <random>

#include "engine/base/announce.h"

namespace {

int Random(int from, int to) {
    static std::mt19937 random{std::random_device{}()};
    return std::uniform_int_distribution<>(from, to)(random);
}

}  // namespace

TaiXiuTester::TaiXiuTester() {
    for (int i = 0; i < maxDummy; ++i)
        users.push_back({"DummyTest" + std::to_string(i), Random(0, 999'999), static_cast<BetPosition>(Random(1, 2))});
}

void TaiXiuTester::RollRnd() {
    const int a = Random(1, 6), b = Random(1, 6), c = Random(1, 6);
    Announce(R_00_DS_RESULT_DICE{10, a, b, c, a + b + c, 0, 0});
}

void TaiXiuTester::SendTime() { Announce(R_00_DS_SEC{sendTime}); }

void TaiXiuTester::SetBet(int64_t bet, BetPosition pos, const std::string& nick) {
    (pos == BetPosition::TAI ? TotalTai : TotalXiu) += bet;
    CalcSche();
    const auto now = fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::localtime(std::time(nullptr)));
    lLIST.push_back({0, pos, now, nick, bet, 0});
}

void TaiXiuTester::CalcSche() {
    ScheTai = std::max<int64_t>(TotalTai - TotalXiu, 0);
    ScheXiu = std::max<int64_t>(TotalXiu - TotalTai, 0);
}

// Each bet uses up the other side's total, counted on copies. If Tai holds 100 and two Xiu bets of
// 60 follow, the first leaves 40 and is marked. The second leaves -20 and isn't, because a bet
// must be covered in full.
void TaiXiuTester::CheckList() {
    int64_t tai = TotalTai, xiu = TotalXiu;
    for (st00_DS_BETLIST& bet : lLIST) {
        int64_t& against = bet.nBETPOS == BetPosition::TAI ? xiu : tai;
        against -= bet.stBETMONEY;
        if (against >= 0) bet.nIN_BETTING = 1;
    }
}

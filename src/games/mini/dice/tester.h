#pragma once
#include <vector>

#include "games/mini/kind.h"
#include "protocol/main/dice.h"

// A made-up player with a bet, so that a developer who tests the dice alone has other players.
struct DummyUser {
    std::string NickName;
    int64_t BetMoney = 0;
    BetPosition BetPos = BetPosition::NONE;
    void Clear() { *this = {}; }
};

// Stands in for the server when a developer tests the dice.
class TaiXiuTester {
public:
    static constexpr int maxDummy = 100, sendTime = 30;
    std::vector<DummyUser> users;
    List<st00_DS_BETLIST> lLIST;
    int64_t TotalTai = 0, TotalXiu = 0, ScheTai = 0, ScheXiu = 0;  // all bets, and the part that is not matched

    TaiXiuTester();
    static void RollRnd();
    static void SendTime();
    void SetBet(int64_t bet, BetPosition pos, const std::string& nick);
    // Marks the first bets of each side, as far as the other side's money covers them.
    void CheckList();

private:
    void CalcSche();
};

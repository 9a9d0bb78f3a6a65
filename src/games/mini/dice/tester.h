#pragma once
#include <vector>

#include "games/mini/kind.h"
#include "protocol/main/dice.h"

// A made-up player and his bet: whoever works on the dice alone has others at the table.
struct DummyUser {
    std::string NickName;
    int64_t BetMoney = 0;
    BetPosition BetPos = BetPosition::NONE;
    void Clear() { *this = {}; }
};

// Plays the server for whoever works on the dice: it throws at once, and bets where nobody else does.
class TaiXiuTester {
public:
    static constexpr int maxDummy = 100, sendTime = 30;
    std::vector<DummyUser> users;
    List<st00_DS_BETLIST> lLIST;
    int64_t TotalTai = 0, TotalXiu = 0, ScheTai = 0, ScheXiu = 0;  // all bets, and what nobody holds against

    TaiXiuTester();
    static void RollRnd();
    static void SendTime();
    void SetBet(int64_t bet, BetPosition pos, const std::string& nick);
    // Marks the bets that the other side's money covers.
    void CheckList();

private:
    void CalcSche();
};

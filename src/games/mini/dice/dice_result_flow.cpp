#include "games/mini/dice/game_main_taixiu.h"
#include "net/link/sockets.h"

// How a round of dice ends: the throw, the total, and what it brings.

using enum TAIXIUSTEP;

namespace {
constexpr int64_t kWorthTelling = 10'000;
}

void GameMain_TaiXiu::SetResultDice(const R_00_DS_RESULT_DICE& news) {
    SetGameStep(static_cast<int>(IS_DICE_RESULT), 0);
    if (!Runs()) return;
    const int64_t round = news.stGAME_IDX;
    if (gameNum == 0) SetGameNum(round);
    result = {news.nDICE1, news.nDICE2, news.nDICE3};
    nowScore = news.nSCORE;
    winPos = static_cast<BetPosition>(news.nWINTYPE);
    // The dice lay there before the player came.
    if (round == 0 && news.nWINTYPE == 0 && news.nTIME == 0) return Entry().SetResultNow(result, nowScore);
    bTime = false;
    MainTimer->Clear();
    tumblingRound_ = Roller->rollingGameNum = round;
    Roller->PlayThrowDice(result);
    FadeMusic(0.2f, 1);
    Later(1.5, CALL(ShowOnButton));
}

void GameMain_TaiXiu::ShowOnButton() { Entry().SetResult(result, nowScore); }

// By then the next round may have begun; the result belongs to the history all the same.
void GameMain_TaiXiu::RollEnd(int64_t round) {
    tumblingRound_ = -1;
    if (!GameSocket::isActive) return;
    const BetPosition winner = DiceResult::CalcPos(nowScore);
    AddResult({round, winner, nowScore});
    if (Step <= IS_DISPLAY_END || winner == BetPosition::NONE) return;
    ResultDiceNumber->SetNumber(nowScore);
    ResultDiceNumber->AlphaChange(1, 0.3f);
    const bool mine = MyBetPos == winner;
    SideOf(winner).Win(mine);
    Sound(mine ? "Win" : "Notice");
    WinParticle->object->SetLocalPosition(PlaceOf(winner));
    mine ? Shower() : Later(0.8, CALL(Shower));
}

void GameMain_TaiXiu::Shower() {
    if (bOpen && Step >= IS_DICE_RESULT && Step <= IS_PERSONAL_RESULT_END) WinParticle->Play();
}

void GameMain_TaiXiu::SetResultMoney(const R_00_DS_RESULT_MONEY& news) {
    const auto win = static_cast<WINTYPE>(news.nWINLOSE);
    int64_t winMoney = news.stRESULTMONEY;
    if (win == WINTYPE::WL_LOSE) winMoney = -winMoney;
    // What was only booked comes back: it is no gain.
    BetSide* mine = MyBetPos == BetPosition::NONE ? nullptr : &SideOf(MyBetPos);
    if (win == WINTYPE::WL_WIN && mine) winMoney -= mine->MyBetBookMoney;
    if (mine) mine->Change(mine->MyBetMoney, 0);
    HaveMoney = news.stHAVEMONEY;

    // A correction goes to what was won before.
    const bool correction = win == WINTYPE::WL_ERROR;
    if (correction && historyMoney > 0) historyMoney = WithBet(historyMoney, winMoney);
    if (!correction)
        historyMoney = win == WINTYPE::WL_TIE ? 0 : winMoney - (win == WINTYPE::WL_WIN && mine ? mine->MyBetMoney : 0);
    if (win != WINTYPE::WL_NONE && (!correction || historyMoney > 0)) AddOwnResult(news.szTIME, winPos, historyMoney);

    if (win != WINTYPE::WL_WIN && win != WINTYPE::WL_LOSE) return ResultHaveMoney();
    if (std::abs(winMoney) > kWorthTelling) Entry().SetResultMoney(winMoney);
    const Vec2 from = mine ? Vec2(mine->object->LocalPosition()) + Vec2{0, -54} : Vec2{};
    const Vec2 balance{0, kFootY};
    payout_->object->SetLocalPosition(from);
    if (win == WINTYPE::WL_WIN)
        payout_->Show(winMoney, 2, CALL(ResultHaveMoney), balance - from);
    else
        payout_->Show(winMoney, 1, CALL(ResultHaveMoney));
}

void GameMain_TaiXiu::SetHistory(const R_00_DS_HISTORY& news) {
    std::vector<MiniResult> results;
    for (const st00_DS_HISTORY& one : news.lHISTORYS)
        results.push_back({one.stGAME_IDX, DiceResult::CalcPos(one.nSCORE), one.nSCORE});
    ShowResults(std::move(results), {news.nLOWCNT, news.nHICNT});
}

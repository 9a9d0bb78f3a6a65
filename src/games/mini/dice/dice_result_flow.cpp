/*
 * Takes a round from the server's result to the money shown. SetResultDice stores the dice and
 * starts the roller, which calls RollEnd when they lie still; RollEnd records the result, marks
 * the winning side and plans the coins for later. SetResultMoney arrives as a separate message and
 * works out the player's gain from the bet still held on the side. tumblingRound_ holds the round
 * in between, and -1 when no dice are falling.
 */
#include "games/mini/dice/game_main_taixiu.h"
#include "net/link/sockets.h"

// How a round of dice ends: the throw, the total and the payout.

using enum TAIXIUSTEP;

namespace {
// Compared with the absolute amount, so losses count too; exactly 10,000 is not passed on to the
// button.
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
    // A result without a round, a winner and a time is from before the player came.
    if (round == 0 && news.nWINTYPE == 0 && news.nTIME == 0) return Entry().SetResultNow(result, nowScore);
    bTime = false;
    MainTimer->Clear();
    // The roller hands rollingGameNum back to RollEnd, while ShowsRound() compares against
    // tumblingRound_.
    tumblingRound_ = Roller->rollingGameNum = round;
    Roller->PlayThrowDice(result);
    FadeMusic(0.2f, 1);
    Entry().SetResult(result, nowScore);
}

// If the next round has already begun, the winning side is no longer shown.
void GameMain_TaiXiu::RollEnd(int64_t round) {
    // Reset before the early returns, or NewGame would take this throw for an unfinished one and
    // ask for the history.
    tumblingRound_ = -1;
    if (!GameSocket::isActive) return;
    const BetPosition winner = DiceResult::CalcPos(nowScore);
    AddResult({round, winner, nowScore, result});
    if (Step <= IS_DISPLAY_END || winner == BetPosition::NONE) return;
    ResultDiceNumber->SetNumber(nowScore);
    ResultDiceNumber->AlphaChange(1, 0.3f);
    // Decided now and handed to Shower, because ClearGame may have reset MyBetPos by the time the
    // delayed call runs.
    const bool mine = MyBetPos == winner;
    SideOf(winner).Win(mine);
    WinParticle->object->SetLocalPosition(SideOf(winner).object->LocalPosition() + Vec3{0, 98});
    Later(BetSide::kNamed, CALL(Sound, "Notice"));
    Later(BetSide::kWon, CALL(Shower, mine));
}

void GameMain_TaiXiu::Shower(bool mine) {
    // Checked again because time has passed since RollEnd: the window may be closed or the round
    // cleared.
    if (!bOpen || Step < IS_DICE_RESULT || Step > IS_PERSONAL_RESULT_END) return;
    WinParticle->Play();
    if (mine) Sound("Win");
}

void GameMain_TaiXiu::SetResultMoney(const R_00_DS_RESULT_MONEY& news) {
    SetResult(news.stHAVEMONEY);
    const auto win = static_cast<WINTYPE>(news.nWINLOSE);
    if (win == WINTYPE::WL_ERROR) CorrectLastWin(news.stRESULTMONEY);
    if (win != WINTYPE::WL_WIN && win != WINTYPE::WL_LOSE && win != WINTYPE::WL_TIE) return ResultHaveMoney();

    // Money that was only booked comes back, and is not part of the win.
    BetSide* mine = MyBetPos == BetPosition::NONE ? nullptr : &SideOf(MyBetPos);
    // Read before Change() sets the booked part to 0. For example, with 100 played, 50 booked and
    // a win message of 250, winMoney is 200 and the history gets 200 - 100 = 100. A loss message
    // of 100 gives -100 in both places.
    const int64_t played = mine ? mine->MyBetMoney : 0, booked = mine ? mine->MyBetBookMoney : 0;
    if (mine) mine->Change(played, 0);
    const bool won = win == WINTYPE::WL_WIN;
    const int64_t winMoney = won ? news.stRESULTMONEY - booked : -news.stRESULTMONEY;
    lastWin_.reset();
    if (won) lastWin_ = {gameNum, news.szTIME, winPos, winMoney - played};
    AddOwnResult(news.szTIME, winPos, win == WINTYPE::WL_TIE ? 0 : won ? winMoney - played : winMoney);
    if (win == WINTYPE::WL_TIE) return ResultHaveMoney();

    if (std::abs(winMoney) > kWorthTelling) Entry().SetResultMoney(winMoney);
    const Vec2 from = mine ? Vec2(mine->object->LocalPosition()) + Vec2{0, -54} : Vec2{};
    payout_->object->SetLocalPosition(from);
    if (won)
        payout_->Show(winMoney, 2, CALL(ResultHaveMoney), Vec2{0, kFootY} - from);
    else
        payout_->Show(winMoney, 1, CALL(ResultHaveMoney));
}

// The server's correction may arrive when the next round is already running.
void GameMain_TaiXiu::CorrectLastWin(int64_t money) {
    // Only a won result is kept here, so without one there is nothing to correct.
    if (!lastWin_) return;
    lastWin_->stRESULT_MONEY = WithBet(lastWin_->stRESULT_MONEY, money);
    history->AddResultHistory(*lastWin_);
}

void GameMain_TaiXiu::SetHistory(const R_00_DS_HISTORY& news) {
    std::vector<MiniResult> results;
    for (const st00_DS_HISTORY& one : news.lHISTORYS)
        results.push_back(
            {one.stGAME_IDX, DiceResult::CalcPos(one.nSCORE), one.nSCORE, {one.nDICE1, one.nDICE2, one.nDICE3}});
    ShowResults(std::move(results), {news.nLOWCNT, news.nHICNT});
}

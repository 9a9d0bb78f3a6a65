#pragma once
#include "engine/motion/particles.h"
#include "games/mini/check_popup.h"
#include "games/mini/dice/bet_side.h"
#include "games/mini/dice/dice_result.h"
#include "games/mini/dice/dice_roller.h"
#include "games/mini/dice/main_count.h"
#include "games/mini/dice/open_btn.h"
#include "games/mini/dice/taixiu_button.h"
#include "games/mini/mini_window.h"

// The dice game: players bet on a low or a high total, then three dice fall.
class GameMain_TaiXiu : public MiniWindow {
public:
    GameMain_TaiXiu() : MiniWindow(kDiceKind) {}

    void SetGameStep(int nStep, int nTime) override;

    void OnTai() { Bet(BetPosition::TAI); }
    void OnXiu() { Bet(BetPosition::XIU); }
    void OnOpenBtn();
    // Closes the pad until the player opens it again.
    void OnCloseBtn();
    // Called when the player answers yes or no to the question about the bet on the pad, which the game doesn't ask
    // today.
    void CheckGoldOK();
    void CheckGoldCancel();

    void Build() override;
    void OnCreate() override;

private:
    void BuildBets();
    BetSide& SideOf(BetPosition side) const { return *(side == BetPosition::TAI ? low_ : high_); }
    TaiXiuButton& Entry() const { return static_cast<TaiXiuButton&>(*button); }

    // The round.
    void SetGameInfo(const R_00_DS_GAMEINFO& info);
    void NewGame(const R_00_DS_GAMESTART& news);
    void HearSeconds(const R_00_DS_SEC& news);
    void EnableBet(bool on);
    void ShowPad();
    void ClearGame() override;
    void OnClosed() override;
    void ShowCount(int seconds) override;
    const char* Music() const override { return "MiniDice"; }

    // Bets.
    void Bet(BetPosition side);
    void RefuseUnanswered();
    void BetInfo(const R_00_DS_BET& news);
    void BetChange(const R_00_DS_BETCHANGE& news);
    void OtherBetInfo(const R_00_DS_OTHERBET& news) { HearOthers(news.lBET); }
    void HearBetList(const R_00_DS_BETLIST& news);
    Vec2 PlaceOf(BetPosition side) const override;
    void CountBet(const MiniBet& bet) override { SideOf(bet.side).AddBet(bet.nick, bet.money); }
    int64_t Unanswered() const override { return low_->Sent() + high_->Sent(); }

    // The result.
    void SetResultDice(const R_00_DS_RESULT_DICE& news);
    void RollEnd(int64_t round);
    void Shower(bool mine);  // coins burst out of the winning side, with a sound if `mine`
    void SetResultMoney(const R_00_DS_RESULT_MONEY& news);
    void CorrectLastWin(int64_t money);
    bool ShowsRound(int64_t round) const override { return round == tumblingRound_; }
    void SetHistory(const R_00_DS_HISTORY& news);
    void SetRank(const R_00_DS_RANK& news) { ranking->SetRank(news.lRANKS); }

    Ref<BetSide> low_, high_;
    Ref<DiceRollerScript> Roller;
    Ref<MainCount> MainTimer;
    Ref<DiceResult> ResultDiceNumber;
    Ref<Particles> WinParticle;
    Ref<openBtn> OpenBetPanel;
    Ref<CheckPopup> checkPopup_;

    BetPosition MyBetPos = BetPosition::NONE, winPos = BetPosition::NONE;
    std::array<int, 3> result{};
    int nowScore = 0;
    int64_t tumblingRound_ = -1;
    std::optional<st00_BET_RESULT_HIS> lastWin_;  // the player's last result, if won; the server may still correct it
    bool bBet = false, AutoOpen = true, invites_ = false;
};

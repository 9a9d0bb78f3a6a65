#pragma once
#include "games/mini/check_popup.h"
#include "games/mini/mini_window.h"
#include "games/mini/snail/color_side.h"
#include "games/mini/snail/main_count_snail.h"
#include "games/mini/snail/race_track.h"
#include "games/mini/snail/snail_button.h"

// The snail race: players bet on colours, then three snails race.
class GameMain_Snail : public MiniWindow {
public:
    GameMain_Snail() : MiniWindow(kSnailKind) {}

    void SetGameStep(int nStep, int nTime) override;

    void SelectColor(int place);
    void OnBet();
    void OnOK();
    void OnCancle() { checkPopup_->EnablePopup(false); }
    void OnBack();

    // Plays one of three sounds that follow each other in kClips from `index`: for the red, the blue and the yellow
    // snail. Returns its length in seconds, or -1 for wrong arguments.
    float PlayVoice(int index, BetPosition color) const;

    void Build() override;
    void OnCreate() override;
    void OnFrame() override;

private:
    void BuildPad();
    void ShowMaxBet();
    ColorSide& SideOf(BetPosition color) const;
    SnailButton& Entry() const { return static_cast<SnailButton&>(*button); }

    // The round.
    void SetGameInfo(const R_00_SR_GAMEINFO& info);
    void BetStart(const R_00_SR_BETSTART& news);
    void HearSeconds(const R_00_SR_SEC& news);
    void BetBtnEnable(bool on);
    void ClearGame() override;
    void OnClosed() override { OnBack(); }
    void ShowCount(int seconds) override { MainTimer->SetNumber(seconds); }
    bool Counts() const override { return Step <= TAIXIUSTEP::IS_BET_WAIT; }
    const char* Music() const override { return track_->IsRace() ? "SnailRace" : "SnailWait"; }

    // Bets.
    void sendBetMoney(int64_t bet);
    void BetRefused(BetPosition color, int number);
    void BetInfo(const R_00_SR_BET& news);
    void TakeOwn(const MiniBet& bet);
    void OtherBetInfo(const R_00_SR_OTHERBET& news) { HearOthers(news.lBET); }
    void HearBetList(const R_00_SR_BETLIST& news);
    int64_t Unanswered() const override;
    Vec2 PlaceOf(BetPosition side) const override { return SideOf(side).object->LocalPosition() + Vec3{-58, 14}; }
    void CountBet(const MiniBet& bet) override;
    void SetShares();

    // The race and its results.
    void SetRaceInfo(const R_00_SR_RACE_INFO& news);
    void SetFirstChange(BetPosition leader);
    void EndView();
    void SetRank(BetPosition snail, int place);
    void SetResultMoney(const R_00_SR_RESULT_MONEY& news);
    void ShowPayout();
    bool ShowsRound(int64_t round) const override {
        return track_->IsRace() && !track_->AllFinished() && round == gameNum;
    }
    void SetHistory(const R_00_SR_HISTORY& news);
    void HearRank(const R_00_SR_RANK& news) { ranking->SetRank(news.lRANKS); }

    Ref<RaceTrack> track_;
    Ref<AudioSource> MoveSound;
    Ref<MainCount_Snail> MainTimer;
    std::array<Ref<ColorSide>, 3> colors_;  // the buttons of the snails, from left to right
    Ref<Button> BetBtn;
    Ref<Label> MaxBet;
    Ref<CheckPopup> checkPopup_;

    BetPosition nowBetColor = BetPosition::NONE, nWinner = BetPosition::NONE;
    std::array<int, 3> places_{};
    int64_t asked_ = 0;                                  // the large bet that the player is asked to confirm
    std::optional<R_00_SR_RESULT_MONEY> waitingPayout_;  // the payout that waits for the end of the race
    float resultTime = 2;
    bool bBet = false;
};

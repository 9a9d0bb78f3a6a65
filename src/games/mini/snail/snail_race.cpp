/*
 * Passes race news on to the track and shows what the track reports back: leader, last stretch and
 * places. The payout needs both the finished race and the server's money message, which can come
 * in either order. Whichever comes second calls ShowPayout, and an early message waits in
 * waitingPayout_.
 */
#include "games/mini/snail/game_main_snail.h"

// How the window shows a race, its result and the payout.

using enum TAIXIUSTEP;

namespace {
constexpr int64_t kWorthFlying = 10'000;
constexpr const char* kClips[] = {"SnailWait", "SnailRace", "SnailLast", "SnailHit",
                                  "SnailMove", "SnailLead", "SnailWin"};
}  // namespace

void GameMain_Snail::SetRaceInfo(const R_00_SR_RACE_INFO& news) {
    if (!Runs() || Step > IS_SNAIL_RESULT_END) return;
    if (news.stGAME_IDX > 0) SetGameNum(news.stGAME_IDX);
    bTime = false;
    BetBtnEnable(false);
    flying->Land();
    // Must be asked before StartGame, which makes IsRace true. News about a race that is already
    // showing doesn't start the button's animation again.
    if (!track_->IsRace()) Entry().SetStart();
    MainTimer->EnableTimePanel(false, 0.6f);
    track_->StartGame(news);
    PlayMusic();
}

void GameMain_Snail::SetFirstChange(BetPosition leader) {
    for (const BetPosition color : kind_.sides) SideOf(color).Glow(color == leader);
    Sound("SnailLead");
}

// Called when all snails have reached the last stretch.
void GameMain_Snail::EndView() {
    Sound("SnailLast");
    FadeMusic(0.5f, 2);
}

void GameMain_Snail::SetRank(BetPosition snail, int place) {
    places_[place - 1] = static_cast<int>(snail);
    if (place == 1) {
        nWinner = snail;
        for (const BetPosition color : kind_.sides) SideOf(color).Glow(color == snail);
        Entry().SetResult(snail);
        Sound("SnailWin");
    }
    // places_ is complete only after the third snail, so the result is added then and not at the
    // winner's finish.
    if (!track_->AllFinished()) return;
    AddResult({gameNum, nWinner, 0, places_});
    if (waitingPayout_) ShowPayout();
}

void GameMain_Snail::SetResultMoney(const R_00_SR_RESULT_MONEY& news) {
    SetResult(news.stHAVEMONEY);
    waitingPayout_ = news;
    if (track_->AllFinished()) ShowPayout();
}

void GameMain_Snail::ShowPayout() {
    // Both callers make sure that a payout is waiting. Taking it out here keeps it from being
    // shown twice.
    const R_00_SR_RESULT_MONEY news = *std::exchange(waitingPayout_, {});
    const auto win = static_cast<WINTYPE_SNAIL>(news.nWINLOSE);
    // A loss of 500 becomes -500 for the list of own results, the button and the payout.
    const int64_t winMoney = win == WINTYPE::WL_LOSE ? -news.stRESULTMONEY : int64_t{news.stRESULTMONEY};
    if (win != WINTYPE::WL_NONE) AddOwnResult(news.szTIME, nWinner, winMoney);
    Entry().SetResultMoney(winMoney);
    if (win != WINTYPE::WL_WIN && win != WINTYPE::WL_LOSE) return ResultHaveMoney();
    if (win == WINTYPE::WL_LOSE) return payout_->Show(winMoney, resultTime, CALL(ResultHaveMoney));
    Sound("Win");
    // A win of 10,000 or less is passed as 0, while 25,000 is passed in full.
    payout_->Show(winMoney > kWorthFlying ? winMoney : 0, resultTime, CALL(ResultHaveMoney), Vec2{0, kFootY - 130});
}

// Counts the clip from `index` on by the colour's distance from red. Returns its length in
// seconds, 0 if the clip isn't found, or -1 if the colour or the number is out of range.
float GameMain_Snail::PlayVoice(int index, BetPosition color) const {
    const int voice = index + static_cast<int>(color) - static_cast<int>(BetPosition::RED);
    if (!kind_.Has(color) || voice < 0 || voice >= std::ssize(kClips)) return -1;
    Sound(kClips[voice]);
    const AudioClip* clip = AudioClip::Find(kClips[voice]);
    return clip ? clip->seconds : 0;
}

void GameMain_Snail::SetHistory(const R_00_SR_HISTORY& news) {
    std::vector<MiniResult> results;
    for (const st00_SR_HISTORY& one : news.lHISTORYS)
        results.push_back(
            {one.stGAME_IDX, static_cast<BetPosition>(one.nWINNER), 0, {one.nWINNER, one.nSECOND, one.nTHIRD}});
    ShowResults(std::move(results), {news.nRED_PER, news.nYELLOW_PER, news.nBLUE_PER});
}

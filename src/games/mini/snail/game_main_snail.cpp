/*
 * Runs the window of the snail race: it builds the buttons, the track and the timer, and turns the
 * server's messages into changes of them. SetGameInfo restores a whole round on entry, BetStart
 * opens a new one, and SetGameStep moves it from betting to the results. Step, gameNum and the
 * state of the track are shared by these handlers and decide whether bets, the countdown and the
 * music fit the moment. ClearGame removes the old race before a new round takes bets.
 */
#include "games/mini/snail/game_main_snail.h"

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"

using enum TAIXIUSTEP;

namespace {
constexpr float kColorsY = 0, kApart = 208;
constexpr Vec2 kTrack{0, 196};
constexpr const char* kTaps[] = {"OnRed", "OnYellow", "OnBlue"};
}  // namespace

void GameMain_Snail::Build() {
    BuildWindow("snail_title");
    strip = Group({0, 80}, "SmallHistory_Snail")->Add<ResultStrip>();
    for (int i = 0; i < 3; ++i)
        colors_[i] = Group({kApart * static_cast<float>(i - 1), kColorsY}, "color")
                         ->Add<ColorSide>(kind_.sides[i], Call(this, kTaps[i], [=, this] { SelectColor(i); }));
    track_ = Group(kTrack, "track")->Add<RaceTrack>();
    track_->onLeader = {this, &GameMain_Snail::SetFirstChange};
    track_->onPlace = {this, &GameMain_Snail::SetRank};
    track_->onLastStretch = CALL(EndView);
    track_->onSound = {this, [this](const char* clip) { Sound(clip); }};
    MoveSound = track_->object->Add<AudioSource>();
    MoveSound->clip = AudioClip::Find("SnailMove");
    MoveSound->loop = true;
    flying->start = {0, 56};
    flying->countsAtOnce = true;
    BuildPad();
    checkPopup_ = Group({})->Add<CheckPopup>(CALL(OnOK), CALL(OnCancle));
    const auto in = In(topPanel->object);
    MainTimer = Group(kTrack + Vec2{86, 0}, "MainTimer")->Add<MainCount_Snail>();
    payout_ = Group({0, 130}, "payout")->Add<Payout>();
}

void GameMain_Snail::BuildPad() {
    const auto in = In(pad->Head());
    IconAt({-282, 0}, "ARROW_UP", CALL(OnBack), {44, 44});
    MaxBet = Text({-196, 0}, 120, {}, {17, Style::kIvory});
    // The text is made anew for each language, since ShowMaxBet puts a translated word before the
    // amount.
    InEveryLanguage([this] { ShowMaxBet(); });
    BetBtn = ButtonAt({216, 0}, LTEXTUIIDX::MINIGAME_BET, CALL(OnBet), {172, 62});
}

void GameMain_Snail::ShowMaxBet() {
    const std::string money = cGlobalFunctions::GetMoneyString(pad->maximum, nullptr, "[FFFFFF]");
    // The largest int64_t stands for no limit, and the label then stays empty.
    const bool limited = pad->maximum < std::numeric_limits<int64_t>::max();
    MaxBet->SetText(limited ? TextOf(LTEXTUIIDX::MINIGAME_MAX_BET) + " : " + money : "");
}

void GameMain_Snail::OnCreate() {
    MiniWindow::OnCreate();
    On<R_00_SR_GAMEINFO>(&GameMain_Snail::SetGameInfo);
    On<R_00_SR_BETSTART>(&GameMain_Snail::BetStart);
    On<R_00_SR_SEC>(&GameMain_Snail::HearSeconds);
    On<R_00_SR_BET>(&GameMain_Snail::BetInfo);
    On<R_00_SR_OTHERBET>(&GameMain_Snail::OtherBetInfo);
    On<R_00_SR_BETLIST>(&GameMain_Snail::HearBetList);
    On<R_00_SR_RACE_INFO>(&GameMain_Snail::SetRaceInfo);
    On<R_00_SR_RESULT_MONEY>(&GameMain_Snail::SetResultMoney);
    On<R_00_SR_HISTORY>(&GameMain_Snail::SetHistory);
    On<R_00_SR_RANK>(&GameMain_Snail::HearRank);
}

void GameMain_Snail::OnFrame() {
    MiniWindow::OnFrame();
    // The crawling sound needs a running race: it ends as soon as all the snails have finished.
    const bool crawls = Heard() && track_->IsRace() && !track_->AllFinished();
    // Acts only when the wanted state differs from the current one, so the loop isn't started
    // again in every frame.
    if (crawls != MoveSound->IsPlaying()) crawls ? MoveSound->Play() : MoveSound->Stop();
}

// An unknown colour counts as the first one.
ColorSide& GameMain_Snail::SideOf(BetPosition color) const {
    const auto found = std::ranges::find(kind_.sides, color);
    return *colors_[found == kind_.sides.end() ? 0 : found - kind_.sides.begin()];
}

void GameMain_Snail::SetGameInfo(const R_00_SR_GAMEINFO& info) {
    // Compared before SetPlayer receives the new round number.
    const bool sameRound = info.stGAME_IDX == gameNum;
    SetPlayer(info.szNICK, info.stGAME_IDX, info.stHAVEMONEY);
    pad->InitButton(info.lBTNS);
    pad->minimum = info.stMIN_BET;
    // Zero means that no maximum was sent, so the earlier one stays.
    if (info.stMAX_BET > 0) pad->maximum = info.stMAX_BET;
    ShowMaxBet();
    MainTimer->SetTotalTime(info.nRACERANGESEC);
    MainTimer->SetTimerInfo(info.nWIN_MULT, info.nBETEND_SEC);
    for (const auto& side : colors_) {
        // Within the same round a bet that the server has taken survives, while one still
        // unanswered is dropped.
        side->SetBets(0, sameRound ? side->Taken() : 0);
        side->SetShare(0);
    }
    for (const st00_SR_TOTALBETINFO& one : info.lBETINFO) {
        const auto color = static_cast<BetPosition>(one.nSNAIL);
        if (!kind_.Has(color)) continue;
        // If the server names no own bet, the taken one from above is kept: with 500 taken and
        // stUSERBET 0, the button still shows 500.
        SideOf(color).SetBets(one.stTOTAL, one.stUSERBET > 0 ? int64_t{one.stUSERBET} : SideOf(color).Taken());
        // nPER is in tenths of a percent, so 455 becomes 45.5.
        SideOf(color).SetShare(one.nPER * 0.1);
    }
    OpenWindow();
    Step = static_cast<TAIXIUSTEP>(info.nSTEP);
    // Has to follow the bets, because a side with an own bet stays disabled.
    BetBtnEnable(Step == IS_BET || Step == IS_BET_WAIT);
    if (Counts() && Runs()) SetCount(info.nRAST_SEC);
    MainTimer->EnableTimePanel(Counts() && !track_->IsRace(), 0.3f);
}

void GameMain_Snail::SetGameStep(int nStep, int nTime) {
    Step = static_cast<TAIXIUSTEP>(nStep);
    switch (Step) {
        case IS_STOP:
        case IS_CLEAR:
            return ClearGame();
        case IS_BET:
        case IS_BET_WAIT:
            // A race still on the track is cleared before the panel with the countdown appears
            // over it.
            if (track_->IsRace()) ClearGame();
            // IS_BET_WAIT shows the panel but doesn't set the countdown.
            if (Step == IS_BET && Runs()) SetCount(nTime);
            bTime = true;
            return MainTimer->EnableTimePanel(true, 0.6f);
        case IS_BET_END:
            return BetBtnEnable(false);
        case IS_DISPLAY_END:
            bTime = false;
            return flying->Land();
        case IS_PERSONAL_RESULT:
            // The time comes in milliseconds: 2500 gives 2.5 seconds, and 12000 is cut to 10.
            resultTime = std::clamp(static_cast<float>(nTime) * 0.001f, 0.f, 10.f);
            return;
        default:
            return;
    }
}

void GameMain_Snail::BetStart(const R_00_SR_BETSTART& news) {
    // The old round is cleared while gameNum still names it.
    if (track_->IsRace()) ClearGame();
    // Without a round number in the message, the round after the known one is assumed.
    SetGameNum(news.stGAME_IDX > 0 ? int64_t{news.stGAME_IDX} : gameNum + 1);
    BetBtnEnable(true);
    SetGameStep(static_cast<int>(IS_BET), news.nRAST_SEC);
}

// There is no countdown during a race.
void GameMain_Snail::HearSeconds(const R_00_SR_SEC& news) {
    if (Runs() && news.nRACE_PAST_SEC == 0 && Counts()) SetCount(news.nRAST_SEC);
}

void GameMain_Snail::BetBtnEnable(bool on) {
    bBet = on;
    OnBack();
    // A snail that already has the player's bet, answered or not, can't be chosen again.
    for (const auto& side : colors_) side->SetUsable(on && !side->HasOwn());
}

void GameMain_Snail::ClearGame() {
    MiniWindow::ClearGame();
    // The history lacks results that have not been shown yet.
    if (track_->IsRace() && !track_->AllFinished()) kind_.askHistory();
    // The waiting payout is emptied as it is tested, so it is settled only once, even if the race
    // never reached its end on the screen.
    if (std::exchange(waitingPayout_, {})) {
        ResultHaveMoney();
        AskOwnResult();
    }
    payout_->Clear();
    track_->ClearRace();
    for (const auto& side : colors_) side->Clear();
    // Music depends on IsRace, so the track has to be cleared first.
    PlayMusic();
}

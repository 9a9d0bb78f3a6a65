/*
 * Builds the dice window and steers a round through the server's messages. OnCreate ties each
 * message type to a method: SetGameInfo restores a running round, NewGame starts one, and
 * HearSeconds and SetGameStep move it along. They meet in EnableBet, which derives from bBet and
 * MyBetPos which sides can be used and then lets ShowPad choose between the pad and its open
 * button. MyBetPos must therefore be up to date before EnableBet is called.
 */
#include "games/mini/dice/game_main_taixiu.h"

#include "core/text/tables/app.h"

using enum TAIXIUSTEP;

namespace {
constexpr float kSideX = 218, kSideY = 144;
constexpr Vec2 kPlate{0, 158};
}  // namespace

void GameMain_TaiXiu::Build() {
    BuildWindow("dice_title");
    low_ = Group({-kSideX, kSideY}, "low")->Add<BetSide>(BetPosition::TAI, CALL(OnTai));
    high_ = Group({kSideX, kSideY}, "high")->Add<BetSide>(BetPosition::XIU, CALL(OnXiu));
    Roller = Group(kPlate, "dice")->Add<DiceRollerScript>();
    Roller->onRollEnd = {this, &GameMain_TaiXiu::RollEnd};
    Roller->onSound = {this, [this](const char* clip) { Sound(clip); }};
    strip = Group({0, -35}, "SmallHistory")->Add<ResultStrip>();
    flying->start = {95, -50};
    flying->toEachSide = true;
    BuildBets();
    const auto in = In(topPanel->object);
    MainTimer = Group(kPlate, "MainTimer")->Add<MainCount>();
    ResultDiceNumber = Group({0, 40}, "ResultDiceNumber")->Add<DiceResult>();
    WinParticle = Group({}, "WinParticle")->Add<Particles>();
    WinParticle->SetSprite("Common", "COIN");
    WinParticle->SetDepth(NextDepth());
    payout_ = Group({}, "payout")->Add<Payout>(LTEXTUIIDX::MINIGAME_WITH_STAKE);
}

void GameMain_TaiXiu::BuildBets() {
    OpenBetPanel = Group({0, kBottom - 34}, "openBtn")->Add<openBtn>(CALL(OnOpenBtn));
    checkPopup_ = Group({})->Add<CheckPopup>(CALL(CheckGoldOK), CALL(CheckGoldCancel));
    const auto in = In(pad->Head());
    IconAt({282, 0}, "ARROW_UP", CALL(OnCloseBtn), {44, 44});
}

void GameMain_TaiXiu::OnCreate() {
    MiniWindow::OnCreate();
    On<R_00_DS_GAMEINFO>(&GameMain_TaiXiu::SetGameInfo);
    On<R_00_DS_GAMESTART>(&GameMain_TaiXiu::NewGame);
    On<R_00_DS_SEC>(&GameMain_TaiXiu::HearSeconds);
    On<R_00_DS_BET>(&GameMain_TaiXiu::BetInfo);
    On<R_00_DS_BETCHANGE>(&GameMain_TaiXiu::BetChange);
    On<R_00_DS_OTHERBET>(&GameMain_TaiXiu::OtherBetInfo);
    On<R_00_DS_BETLIST>(&GameMain_TaiXiu::HearBetList);
    On<R_00_DS_RESULT_DICE>(&GameMain_TaiXiu::SetResultDice);
    On<R_00_DS_RESULT_MONEY>(&GameMain_TaiXiu::SetResultMoney);
    On<R_00_DS_HISTORY>(&GameMain_TaiXiu::SetHistory);
    On<R_00_DS_RANK>(&GameMain_TaiXiu::SetRank);
}

void GameMain_TaiXiu::SetGameInfo(const R_00_DS_GAMEINFO& info) {
    SetPlayer(info.szNICK, info.stGAME_IDX, info.stHAVEMONEY);
    pad->InitButton(info.lBTNS);
    low_->Set(info.stLOW);
    high_->Set(info.stHI);
    // Reads the bets that Set() has just stored, and must come before SetGameStep, whose EnableBet
    // locks the other side.
    MyBetPos = low_->HasBet() ? BetPosition::TAI : high_->HasBet() ? BetPosition::XIU : BetPosition::NONE;
    OpenWindow();
    SetGameStep(info.nSTEP, 0);
    // Comes after SetGameStep, which may clear the timer or reset bTime.
    bTime = info.nSEC > 0;
    if (bTime && Runs())
        SetCount(info.nSEC);
    else
        MainTimer->Clear();
}

void GameMain_TaiXiu::SetGameStep(int nStep, int) {
    Step = static_cast<TAIXIUSTEP>(nStep);
    if (Step >= STEP_MAX) return;
    switch (Step) {
        case IS_BET:
        case IS_BET_WAIT:
            FadeMusic(1, 1);
            // Returns, because the steps that leave the switch with `break` end in
            // EnableBet(false).
            return EnableBet(true);
        // These waiting steps leave betting as it is, open or closed.
        case IS_READY:
        case IS_DISPLAY_WAIT:
        case IS_STOP_WAIT:
            return;
        case IS_BET_END:
            MainTimer->Clear();
            Roller->Hurry();
            break;
        case IS_DISPLAY_END:
            bTime = false;
            flying->Land();
            // Needs the sides and MyBetPos as the player left them, so it runs in this step and
            // not after ClearGame.
            RefuseUnanswered();
            break;
        case IS_CLEAR:
            ClearGame();
            break;
        default:
            break;
    }
    EnableBet(false);
}

void GameMain_TaiXiu::NewGame(const R_00_DS_GAMESTART& news) {
    if (!Runs()) return;
    // The history lacks the result of dice that have not come to rest in time.
    if (std::exchange(tumblingRound_, -1) >= 0) kind_.askHistory();
    SetGameNum(news.stGAME_IDX);
    ClearGame();
    SetCount(news.nSEC);
    // Also stops a throw that is still running, whose round has been given up above.
    Roller->PlayDiceIdle();
}

void GameMain_TaiXiu::HearSeconds(const R_00_DS_SEC& news) {
    if (!Runs()) return;
    SetCount(news.nSEC);
    // At zero, betting closes at once, without waiting for the next step message.
    if (news.nSEC == 0) EnableBet(false);
}

void GameMain_TaiXiu::ShowCount(int seconds) {
    // The last total disappears without a fade as soon as a countdown is shown.
    ResultDiceNumber->AlphaChange(0, 0);
    MainTimer->SetNumber(seconds);
}

void GameMain_TaiXiu::EnableBet(bool on) {
    // With no bet yet, both sides are usable and blink. After a bet on TAI, only low_ stays usable
    // and nothing blinks. Callers pass bBet itself to refresh this after MyBetPos has changed.
    bBet = on;
    for (const BetPosition side : kind_.sides)
        SideOf(side).SetUsable(on && (MyBetPos == BetPosition::NONE || MyBetPos == side));
    for (const BetPosition side : kind_.sides) SideOf(side).Blink(on && MyBetPos == BetPosition::NONE);
    if (!on) {
        // Chips laid on the pad but not yet bet are dropped when betting closes.
        pad->ClearBet();
        checkPopup_->EnablePopup(false);
    }
    ShowPad();
}

// Shows or hides the pad and the button that opens it.
void GameMain_TaiXiu::ShowPad() {
    // At most one of the two is true; both are false while the window or the betting is closed.
    const bool open = bOpen && bBet && AutoOpen, invite = bOpen && bBet && !AutoOpen;
    open ? pad->OpenWindow() : pad->CloseMove();
    // ActiveBtn restarts the button's movement, so it is called only on a change; otherwise each
    // EnableBet would make the button jump.
    if (std::exchange(invites_, invite) != invite) OpenBetPanel->ActiveBtn(invite);
}

void GameMain_TaiXiu::OnOpenBtn() {
    AutoOpen = true;
    ShowPad();
}

void GameMain_TaiXiu::OnCloseBtn() {
    AutoOpen = false;
    pad->ClearBet();
    ShowPad();
}

void GameMain_TaiXiu::ClearGame() {
    MiniWindow::ClearGame();
    MyBetPos = BetPosition::NONE;
    for (const BetPosition side : kind_.sides) SideOf(side).Clear();
    payout_->Clear();
    ResultDiceNumber->AlphaChange(0, 0.2f);
    // Comes last, so that both sides are freed now that MyBetPos is NONE.
    EnableBet(bBet);
}

void GameMain_TaiXiu::OnClosed() {
    WinParticle->Stop();
    ShowPad();
}

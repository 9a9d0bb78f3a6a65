/*
 * Runs the duel's result sequences as the server names its steps, and resets or restores the table
 * around them. A begin step starts a sequence once the one before is over, and its end step clears
 * the timers so that it finishes early. The last sequence begun is remembered in begun_, which
 * keeps a repeated or older step from starting one. EnterStep holds what happens at once on a
 * step, ClearShows empties the table, and BringBack sets points and twos from a received state.
 */
#include <algorithm>

#include "games/zivized/flow/game_main.h"
#include "games/zivized/timers.h"
#include "games/zivized/ui/card_score.h"

// Zivized's own part of handling the server's steps, clearing the table, and restoring it from the server's state.

namespace {

using enum GAME_STEP_ZIVIZED;

constexpr float kFade = 0.3f;

// One of the sequences that show the result of a duel, one after the other. The server says when each has to be over.
struct Sequence {
    GAME_STEP_ZIVIZED begin, end;
    const char* timers;
    Routine (HandEnd_01::*show)();
};
// Each row's timer group must be the one its routine runs on, or the end step would not cut that
// routine short.
constexpr Sequence kSequences[] = {
    {IS_OPEN_REGCARDSCORE, IS_OPEN_REGCARDSCORE_END, Timers_01::kStartCardScore, &HandEnd_01::StartCardScore},
    {IS_OPEN, IS_OPEN_END, Timers_01::kStartHandOpen, &HandEnd_01::StartHandOpen},
    {IS_OPEN_PENALTY_11OVERCARD, IS_OPEN_PENALTY_11OVERCARD_END, Timers_01::kStart13Card, &HandEnd_01::Start13Card},
    {IS_OPEN_PENALTY_JOKBO, IS_OPEN_PENALTY_JOKBO_END, Timers_01::kStartJokbo, &HandEnd_01::StartJokbo},
    {IS_OPEN_PENALTY_2CARD, IS_OPEN_PENALTY_2CARD_END, Timers_01::kStart2Card, &HandEnd_01::Start2Card},
    {IS_OPEN_PENALTY_MISSION, IS_OPEN_PENALTY_MISSION_END, Timers_01::kStartMission, &HandEnd_01::StartMission},
};

UIManager_01& Board() { return *UIManager_01::Instance; }

// Counts fade in only for those who play this hand, but fade out for everyone.
void FadeCardCounts(bool in) {
    for (const auto& player : Player_01::players)
        if (!in || player->Hand().bPlaying) player->SetCardNumAlpha(in, kFade);
}

}  // namespace

Routine GameMain_01::StepProcess(GAME_STEP_ZIVIZED newStep, float steptime) {
    const auto* next = std::ranges::find(kSequences, newStep, &Sequence::begin);
    // The comparison relies on the steps being numbered in the order in which they are shown.
    if (Table().CheckDuel && next != std::end(kSequences) && newStep > begun_) {
        // Set before the wait below, so that the same step arriving meanwhile does not start the
        // sequence twice.
        begun_ = Table().gStep = newStep;
        co_await penaltyCo;
        penaltyCo = Start(((*end_).*next->show)());
    }
    if (const auto* over = std::ranges::find(kSequences, newStep, &Sequence::end); over != std::end(kSequences))
        TimeContainer::Clear(over->timers);
    co_await ClimbingMain::StepProcess(newStep, steptime);
}

void GameMain_01::EnterStep(GAME_STEP_ZIVIZED step, float steptime) {
    ClimbingMain::EnterStep(step, steptime);
    if (step == IS_GAMEEND) end_->StartGameEnd();
    if (step == IS_STOP) FadeCardCounts(false);
    if (step == IS_FIRST_REG) Board().IsReg();  // the turn may have been announced before this step
    if (Table().IsBetween(IS_DIVIDE_WAIT, IS_REJECT_WAIT)) FadeCardCounts(true);
    if (step != IS_CHOICE_CARD_WAIT) return;
    // The cards must be in the row before the draw starts, as the start fades in those it finds;
    // these cannot be clicked.
    for (int i = 0; i < 5; ++i) ChoiceSun_01::Instance->Add({}, false);
    ChoiceSun_01::Instance->choice_Start();
}

void GameMain_01::ClearShows() {
    // The running sequence is stopped before its displays are cleared, so it cannot fill them
    // again. Setting begun_ back lets the next hand's sequences start.
    penaltyCo.Stop();
    begun_ = IS_STOP;
    end_->Clear();
    ResultPenalty_01::Instance->Clear();
    CardScore_01::Instance->Clear();
    Board().ShowNo2Down(false);
}

void GameMain_01::BringBack(const zivized::R_GAMESTATE<40>& state) {
    Board().SetNo2Down(state.nNO2DOWN == 1);
    if (!Table().CheckDuel) return;
    CardScore_01::Instance->Init();
    // The same gathering as after the deal, in a hundredth of a second instead of half a second.
    CardManager_01::Instance->GatherStart(0.01f);
    for (const auto& seat : state.lUSERSTATE)
        if (const int side = Player_01::FindIdxBySerial(seat.stUSER.nSERIAL); side >= 0)
            CardScore_01::Instance->SetScore(side, seat.nTOT_REGSCORE);
}

// How long a player still has: a frame around his place that runs out, and what is heard of it.
#include "games/zivized/seats/player.h"
#include "games/zivized/ui/sound.h"
#include "ui/anim/ruvo.h"

namespace {
constexpr int kHeard = 4;  // seconds left, and each one after that
}

void Player_01::set_Stage(PSTEP_01 nStage, float nTime, bool bReset) {
    _nStage = nStage;
    _fStageTime = nTime / 1000;
    const bool turn = nStage == PSTEP_01::REG_TURN;
    Hand()._bIs_Turn = turn;
    SetTimerOnOff(false);
    sprUserPad->object->SetActive(!turn);
    sprUserPad_BG->object->SetActive(turn);
    if (!CountsDown()) return;
    if (!bReset) _fTime = Table().fSysTime;
    if (turn) Announce(SelectionChanged{});
    if (turn && IsMe()) Announce(SOUNDIDX_01::GS_TURN);
    SetTimerOnOff(true, _fStageTime);
}

void Player_01::SetTimerOnOff(bool bOnOff, float fTime) {
    timer_.Stop();
    sprTimeBar->object->SetActive(bOnOff);
    sprTimeBar->SetAlpha(1);
    if (bOnOff) timer_ = Start(startTimer(fTime));
}

Routine Player_01::startTimer(float time) {
    for (Progress passed{time}; !passed.Done(); co_await NextFrame()) {
        const float left = 1 - passed.Step();
        sprTimeBar->SetSprite(left * time > kHeard + 1 ? "TURN_FRAME" : "TURN_FRAME_END");
        sprTimeBar->SetFill(Sprite::Fill::kRadial, left);
    }
}

void Player_01::DisplaySun(float time, int count) {
    SetTimerOnOff(false);
    sprTimeBar->object->SetActive(true);
    sprTimeBar->SetSprite("TURN_FRAME");
    sprTimeBar->SetFillAmount(1);
    sprTimeBar->SetAlpha(0);
    timer_ = Start(RuvoCoroutines::AlphaOnOffLoop(sprTimeBar, time * 0.2f, time * 0.8f, true, false, count));
}

void Player_01::Process() {
    if (!CountsDown() || _fStageTime == 0) return;
    const int remaining = static_cast<int>(_fStageTime - (Table().fSysTime - _fTime));
    if (remaining < 0 || remaining > kHeard || remaining == _nSec) return;
    _nSec = remaining;
    if (IsMe()) Announce(SOUNDIDX_01::GS_TIMER);
    if (timeCnt >= 2 && std::exchange(bSoundTimeover, false)) Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_Time_1, nSex, 2});
    if (remaining > 0 || _nStage != PSTEP_01::REG_TURN) return;
    bSoundTimeover = true;
    ++timeCnt;
}

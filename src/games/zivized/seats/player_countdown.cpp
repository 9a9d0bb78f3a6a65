// How long a player still has, and what is heard of it.
#include "games/zivized/seats/player.h"
#include "games/zivized/ui/sound.h"

namespace {
constexpr int kHeard = 4;  // seconds left, and each one after that
}

void Player_01::set_Stage(PSTEP_01 nStage, float nTime, bool bReset) {
    _nStage = nStage;
    _fStageTime = nTime / 1000;
    const bool turn = nStage == PSTEP_01::REG_TURN;
    // The flag is set before `SelectionChanged` goes out below, because the buttons read it when
    // they refresh.
    Hand()._bIs_Turn = turn;
    clock_->Stop();
    sprUserPad->object->SetActive(!turn);
    sprUserPad_BG->object->SetActive(turn);
    if (!CountsDown()) return;
    // With `bReset` the earlier start time stays, so the seconds go on from there.
    if (!bReset) _fTime = Table().fSysTime;
    if (turn) Announce(SelectionChanged{});
    if (turn && IsMe()) Announce(SOUNDIDX_01::GS_TURN);
    clock_->Run(_fStageTime);
}

void Player_01::Process() {
    if (!CountsDown() || _fStageTime == 0) return;
    // The fraction is cut off: 15 seconds with 11.2 gone leave 3. Comparing with `_nSec` lets each
    // second sound once.
    const int remaining = static_cast<int>(_fStageTime - (Table().fSysTime - _fTime));
    if (remaining < 0 || remaining > kHeard || remaining == _nSec) return;
    _nSec = remaining;
    if (IsMe()) Announce(SOUNDIDX_01::GS_TIMER);
    // Below two timeouts the flag isn't touched, so it stays set for a later turn.
    if (timeCnt >= 2 && std::exchange(bSoundTimeover, false)) Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_Time_1, nSex, 2});
    if (remaining > 0 || _nStage != PSTEP_01::REG_TURN) return;
    bSoundTimeover = true;
    ++timeCnt;
}

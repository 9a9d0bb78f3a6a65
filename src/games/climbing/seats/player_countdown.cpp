// The countdowns at a seat, and their sounds.
#include <algorithm>

#include "games/climbing/seats/player.h"
#include "games/climbing/sounds.h"
#include "games/table/room/packet_time.h"

namespace {
constexpr int kHeard = 4;  // whole seconds that are left when the ticking begins
}

void CardPlayer::set_Stage(PSTEP nStage, float nTime, bool bReset) {
    _nStage = nStage;
    _fStageTime = nTime / 1000;
    const bool turn = nStage == PSTEP::REG_TURN;
    Hand()._bIs_Turn = turn;
    clock_->Stop();
    sprUserPad->object->SetActive(!turn);
    sprUserPad_BG->object->SetActive(turn);
    if (!CountsDown()) return;
    if (!bReset) {
        // Taking off the time already waited puts the start in the past, so the ticking begins
        // that much sooner.
        _fTime = Table().fSysTime - PacketTime::Waited();
        _nSec = -1;
    }
    if (turn) Announce(SelectionChanged{});
    if (turn && IsMe()) Announce(CardSound::GS_TURN);
    clock_->Run(_fStageTime);
}

void CardPlayer::Process() {
    if (!CountsDown() || _fStageTime == 0) return;
    // Fractions are cut off: of 10 seconds, 4 comes up once more than 5 have passed, and 0 once
    // more than 9 have passed.
    const int remaining = std::max(static_cast<int>(_fStageTime - (Table().fSysTime - _fTime)), 0);
    if (remaining > kHeard) return;
    // Makes the check at the top end later calls, so a countdown runs out only once.
    if (remaining == 0) _fStageTime = 0;
    if (std::exchange(_nSec, remaining) == remaining) return;
    if (IsMe()) Announce(CardSound::GS_TIMER);
    // The flag is set when a turn runs out and used up at the first tick of a later countdown, so
    // SayLate comes once per lost turn, from the second one on.
    if (timeCnt >= 2 && std::exchange(bSoundTimeover, false)) SayLate();
    if (remaining > 0 || _nStage != PSTEP::REG_TURN) return;
    bSoundTimeover = true;
    ++timeCnt;
    OnTimeOver();
}

#include "games/zivized/flow/hand_end.h"

HandEnd_01::HandEnd_01(PacketHandlers&) {}
void HandEnd_01::_rec_Result(const zivized::R_RESULT<40>&) {}
void HandEnd_01::_rec_lastCardScore(const R_40_LASTCARDSCORE&) {}
void HandEnd_01::StartGameEnd() {}
Routine HandEnd_01::StartCardScore() { return {}; }
Routine HandEnd_01::Start13Card() { return {}; }
Routine HandEnd_01::StartJokbo() { return {}; }
Routine HandEnd_01::Start2Card() { return {}; }
Routine HandEnd_01::StartMission() { return {}; }
void HandEnd_01::Clear() {}
void HandEnd_01::penaltyInfoSetting(int, const List<zivized::PENALTY_INFO>&) {}
float HandEnd_01::TimeOfStep(EM_TIME_01) const { return 0; }

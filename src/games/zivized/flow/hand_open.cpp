#include "games/zivized/flow/hand_end.h"

void HandEnd_01::_rec_CardOpen(const zivized::R_CARDOPEN<40>&) {}
Routine HandEnd_01::StartHandOpen() { return {}; }

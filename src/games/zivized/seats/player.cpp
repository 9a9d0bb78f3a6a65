#include "games/zivized/seats/player.h"

#include "core/text/tables/zivized.h"
#include "games/zivized/voices.h"

namespace {
bool English() { return TextOf(LTEXTTIENLENIDX::LANGUAGE) == "English"; }
}  // namespace

void Player_01::Build() {
    players[_nPos] = this;
    CardPlayer::Build();
}

void Player_01::SayHello() { Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_FirstGame, nSex, 1}); }
void Player_01::SayLate() { Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_Time_1, nSex, 2}); }
std::string Player_01::ReadyMark() const { return English() ? "ready" : "ready_in"; }
std::string Player_01::PassMark() const { return English() ? "PASS_eng" : "PASS_in"; }

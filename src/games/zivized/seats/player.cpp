/*
 * Enters each player in the shared list under its seat and supplies the voice lines and words for
 * its greeting, lateness, readiness and passing.
 */
#include "games/zivized/seats/player.h"

#include "core/text/language.h"
#include "games/zivized/voices.h"

void Player_01::Build() {
    players[_nPos] = this;
    CardPlayer::Build();
}

void Player_01::SayHello() { Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_FirstGame, nSex, 1}); }
void Player_01::SayLate() { Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_Time_1, nSex, 2}); }
std::string Player_01::ReadyMark() const { return InLanguage("ready", Ending::kPlainEnglish); }
std::string Player_01::PassMark() const { return InLanguage("PASS", Ending::kSmall); }

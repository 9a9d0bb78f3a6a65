/*
 * Adds the duel's own reactions to the common course of play: it announces the deal, raises a last
 * hand that can go as one play, and gives players their voices. passCnt links OnPlay and OnPass,
 * as a throw sets it back to 0.
 */
#include "games/tienlen_solo/flow/play_flow.h"

#include "games/tienlen_solo/ui/hud.h"
#include "games/tienlen_solo/ui/sound.h"

Running PlayFlow_02::OnDealt(float collectTime) {
    Announce(HandDealt{});
    CardPlayer::HideCard(collectTime);
    return {};
}

void PlayFlow_02::OnTurn(CardPlayer& player) {
    if (player.IsMe()) CardManager_02::Instance->CheckLastReg();
}

void PlayFlow_02::OnPlay(const zivized::R_CARDREG<40>& reg) {
    if (Player_02* player = Player_02::FindBySerial(reg.stREG.stUSER.nSERIAL)) player->passCnt = 0;
}

// From the second pass in a row on, a player says it in other words.
void PlayFlow_02::OnPass(CardPlayer* passing, const zivized::R_GAMEPASS<40>& /*pass*/) {
    using enum SOUNDIDX_VOICE;
    if (!passing) return;
    auto& player = static_cast<Player_02&>(*passing);
    // Counts this pass first, so the first gives 1 and the usual words, and the second gives 2 and
    // the others.
    const bool again = ++player.passCnt > 1;
    Announce(again ? SoloVoice{M_HA_PASS2_01, player.nSex, 3} : SoloVoice{M_HA_PASS_01, player.nSex, 4});
}

void PlayFlow_02::OnSpecialHand(CardPlayer& player, int pattern) {
    const PT_ZIVIZED shown{pattern};
    if (shown == PT_ZIVIZED::PT_STRAIGHT13 || shown == PT_ZIVIZED::PT_STRAIGHT13_FLUSH)
        Announce(SoloVoice{SOUNDIDX_VOICE::M_HA_13STRAIGHT_01, player.nSex, 3});
}

// A player who has run out of cards says so.
void PlayFlow_02::OnSound(const CardSound& sound) {
    // After a special hand an empty hand is no news, so nobody speaks.
    if (sound != CardSound::GS_LASTCARD || Table().spReg) return;
    for (const auto& player : Player_02::players)
        if (player->Hand().bPlaying && player->Hand().lHand.empty())
            return Announce(SoloVoice{SOUNDIDX_VOICE::M_HA_LASTCARD_01, player->nSex, 4});
}

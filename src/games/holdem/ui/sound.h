/*
 * Hold'em code announces a sound or voice event, and the private handlers play it, so the sender
 * needs no reference to this object; the static VoiceOf overloads only choose the clip.
 */
#pragma once
#include "games/holdem/table_sounds.h"
#include "games/table/hud/table_sound.h"

// Plays the sounds and voices of the hold'em table.
class Sound_03 : public TableSound {
public:
    Sound_03();
    void Build() override;
    static void DeathMatchLastPang() { Announce(SOUNDIDX_03::DM_LASTPANG); }

    static SOUNDIDX_03 VoiceOf(const ActionVoice& voice, int language);
    static SOUNDIDX_03 VoiceOf(const HandVoice& voice, int language);

private:
    void OnSound(const SOUNDIDX_03& sound);
    void OnAction(const ActionVoice& voice);
    void OnHand(const HandVoice& voice);
};

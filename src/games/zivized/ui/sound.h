#pragma once
#include "games/climbing/card_table_sound.h"
#include "games/zivized/names.h"
#include "games/zivized/voices.h"

// Plays the sounds of a card table, and what its players say.
class Sound_01 : public CardTableSound {
public:
    void Build() override;

private:
    void VoicePlay(const VoiceLine& line);
};

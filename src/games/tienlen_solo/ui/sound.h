/*
 * Adds the players' spoken lines to the card table's sounds.
 */
#pragma once
#include "games/climbing/card_table_sound.h"
#include "games/tienlen_solo/voices.h"

class Sound_02 : public CardTableSound {
public:
    void Build() override;

private:
    void VoicePlay(const SoloVoice& voice);
};

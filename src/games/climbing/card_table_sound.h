#pragma once
#include "games/climbing/sounds.h"
#include "games/table/hud/table_sound.h"

// Also plays the sounds that the cards of a climbing game announce as CardSound.
class CardTableSound : public TableSound {
public:
    CardTableSound();
    void Build() override;

private:
    void OnSound(const CardSound& sound);
};

#pragma once
#include "games/climbing/sounds.h"
#include "games/table/hud/table_sound.h"

// Plays what the cards of a climbing game announce: CardSound.
class CardTableSound : public TableSound {
public:
    CardTableSound();
    void Build() override;

private:
    void OnSound(const CardSound& sound);
};

#pragma once
#include "games/climbing/sounds.h"
#include "games/table/hud/table_sound.h"

// Plays a table's sounds, and those that a climbing game announces as CardSound.
class CardTableSound : public TableSound {
public:
    CardTableSound();
    void Build() override;

private:
    void OnSound(const CardSound& sound);
};

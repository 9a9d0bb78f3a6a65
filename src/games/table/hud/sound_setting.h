#pragma once
#include "app/popup/popup_base.h"
#include "core/text/tables/card_table.h"
#include "games/table/hud/table_sound.h"

// Lets the player turn the table's effects and voices on and off.
class SoundSetting : public Popup<SoundSetting> {
public:
    void Show() { Open(); }
    void Build() override;

private:
    using Mute = void (TableSound::*)(bool);
    void Ask(float y, GAMELTEXTUIIDX what, int setting, Mute mute);
};

#pragma once
#include "app/popup/popup_base.h"
#include "core/text/tables/card_table.h"
#include "games/table/hud/table_sound.h"

// The sounds of the table: effects and voices, each on or off.
class SoundSetting : public Popup<SoundSetting> {
public:
    void Show() { Open(); }
    void Build() override;

private:
    using Mute = void (TableSound::*)(bool);
    void Ask(float y, GAMELTEXTUIIDX what, int setting, Mute mute);
};

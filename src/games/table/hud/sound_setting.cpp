/*
 * Builds a popup with a row for effects and one for voices, each with an On and an Off toggle that
 * call the same TableSound method. A choice takes effect at once, so the OK button only closes the
 * window.
 */
#include "games/table/hud/sound_setting.h"

#include "core/store/config.h"
#include "core/text/tables/app.h"

void SoundSetting::Build() {
    using enum GAMELTEXTUIIDX;
    MessageWindow(T_SOUNDPOPUPTITLE);
    Ask(70, T_GAMESOUND, CONFIGIDX::SOUND_EFF, &TableSound::EffMute);
    Ask(-10, T_GAMEVOICE, CONFIGIDX::SOUND_VOICE, &TableSound::VoiceMute);
    MiddleButton(T_OK, CALL(OnClose));
}

void SoundSetting::Ask(float y, GAMELTEXTUIIDX what, int setting, Mute mute) {
    Text({-300, y}, 260, what, Style::Left(Style::kCaption));
    const std::string name = what == GAMELTEXTUIIDX::T_GAMESOUND ? "effects" : "voices";
    const auto in = In(Group({0, y}));
    for (const auto& [x, words, on] : {std::tuple{20.f, LTEXTUIIDX::T_ON, true}, {200.f, LTEXTUIIDX::T_OFF, false}}) {
        Toggle* toggle = ToggleAt(
            {x, 0}, words,
            [mute, on](bool chosen) {
                // Without this, a toggle that loses its tick would apply its own setting too.
                if (!chosen) return;
                (TableSound::Instance.get()->*mute)(!on);
                Announce(TableCue::kClick);
            },
            1, 118);
        toggle->object->name = name + (on ? "On" : "Off");
        // Ticks On when the setting is 1 and Off for any other value.
        toggle->SetValue((Config::getInt(setting) == 1) == on, false);
    }
}

#pragma once
#include "app/main_screen/mascot.h"
#include "core/state/build_flavour.h"
#include "core/text/text_table.h"
#include "protocol/main/lobby.h"

// Parts of the main screen for a build with a single game.

// For a button that enters the lobby of the current game. The caller connects its touches.
class ItemMainBtn : public Component {
public:
    Ref<Sprite> first, second;  // decoration that turns
    void OnStart() override;
    void OnItemOver() { Swell(1, 1.03f); }
    void OnItemLeave() { Swell(1.03f, 1); }
    void EnterLobby();

private:
    void Swell(float from, float to);
};

// Places buttons in a column, from the top down.
class GameBtnPosSet : public Component {
public:
    std::vector<Ref<Object>> gameBtns;
    float between = 120;
    void OnStart() override;
};

// These two give a wide button its picture in the player's language.
class SingleZivizedMainBtn : public Component {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    void Apply();
    int language_ = 0;
};

class DominoMainButtonInitializer : public Component {
public:
    std::string spritename;
    void SetLanguage(int lang);
    void OnCreate() override { On<LanguageChanged>(&DominoMainButtonInitializer::OnStart); }
    void OnStart() override;
};

// Shows one choice for the quick start of a game: an ante, a number of players or an option. The app doesn't use it
// today.
class ItemStartButtonInfos : public View {
public:
    FIELD(Label, m_lbInfo);
    std::optional<st00_GPSANTE01> ante;
    std::optional<st00_GPSPLAYER01> player;
    std::optional<st00_GPSOPTION01> option;

    void SetAntiInfo(std::optional<st00_GPSANTE01> info);
    void SetPlayerInfo(std::optional<st00_GPSPLAYER01> info);
    void SetOptionInfo(std::optional<st00_GPSOPTION01> info);
    void Build() override { m_lbInfo = Text({}, 180); }
};

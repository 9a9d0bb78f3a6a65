#pragma once
#include "app/lobby/player_screen.h"
#include "games/mini/mini_window.h"

// Receives the messages that the mini games have in common, and passes them on to the games.
class MiniGame : public Component {
public:
    void AddGame(const char* gameCode, MiniWindow* game) { games_[gameCode] = game; }

    void OnCreate() override;

private:
    void SetGameList(const R_00_MINIGAMELIST& news);
    void SetNowGameBtn(const st00_MINIGAME01& offer);
    void SetGameStep(const R_00_MINI_STEP& news);
    void ReceiveChat(const R_00_MINI_CHAT& chat);
    void CloseGame(const R_00_MINI_CLOSEGAME& news);
    void BetResultHistory(const R_00_MINI_BET_RESULT_HIS& news);
    void CloseEndServer();
    void TakeBackKey(const BackKeyPressed& key);
    MiniWindow* Game(const std::string& gameCode) const;

    std::map<std::string, Ref<MiniWindow>> games_;
};

/*
 * Looks up the window for the game code in each message and hands the news on; codes that aren't
 * registered are ignored. Chat without a code, a lost connection and the end of a session go to
 * all games. AddMiniGames creates the hub and both windows and ties each window to its button.
 */
#include "games/mini/mini_game.h"

#include "engine/scene/world.h"
#include "games/mini/dice/game_main_taixiu.h"
#include "games/mini/snail/game_main_snail.h"
#include "games/scenes.h"
#include "net/session/session_events.h"

namespace {

// Values of `nBTNSTATE`. kAside hides the button.
constexpr int kShown = 1, kAside = 3;

}  // namespace

void MiniGame::OnCreate() {
    On<R_00_MINIGAMELIST>(&MiniGame::SetGameList);
    On<R_00_MINI_STEP>(&MiniGame::SetGameStep);
    On<R_00_MINI_CHAT>(&MiniGame::ReceiveChat);
    On<R_00_MINI_CLOSEGAME>(&MiniGame::CloseGame);
    On<R_00_MINI_BET_RESULT_HIS>(&MiniGame::BetResultHistory);
    On<SessionEnded>(&MiniGame::CloseEndServer);
    On<ConnectionLost>(&MiniGame::CloseEndServer);
    On<BackKeyPressed>(&MiniGame::TakeBackKey);
}

MiniWindow* MiniGame::Game(const std::string& gameCode) const {
    const auto found = games_.find(gameCode);
    return found == games_.end() ? nullptr : found->second.get();
}

void MiniGame::SetGameList(const R_00_MINIGAMELIST& news) {
    for (const auto& [code, game] : games_) {
        // This is true for every game as soon as the list names any game. A game that the list
        // leaves out is put to rest separately below.
        game->bOffered = !news.lLIST.empty();
        const auto isIt = [&](const st00_MINIGAME01& offer) { return offer.szGAMECODE == code; };
        if (std::ranges::none_of(news.lLIST, isIt)) game->Rest();
    }
    for (const st00_MINIGAME01& offer : news.lLIST) SetNowGameBtn(offer);
}

void MiniGame::SetNowGameBtn(const st00_MINIGAME01& offer) {
    MiniWindow* game = Game(offer.szGAMECODE);
    if (!game) return;
    // SetBtn runs while the button still has its old maintenance state. When maintenance ends, it
    // therefore leaves the mark in place, and SetCheck below removes it.
    if (offer.nBTNSTATE == kShown) game->button->SetBtn();
    game->button->object->SetActive(offer.nBTNSTATE != kAside);
    game->bMaintanace = offer.nISMAINTENANCE == 1;
    game->button->SetCheck(game->bMaintanace);
}

void MiniGame::SetGameStep(const R_00_MINI_STEP& news) {
    if (auto* game = Game(news.szGAMECODE)) game->SetGameStep(news.nSTEP, news.nTIME);
}

void MiniGame::ReceiveChat(const R_00_MINI_CHAT& chat) {
    for (const auto& [code, game] : games_)
        if (chat.szGAMECODE.empty() || chat.szGAMECODE == code) game->AddChatMessage(chat);
}

void MiniGame::CloseGame(const R_00_MINI_CLOSEGAME& news) {
    if (auto* game = Game(news.szGAMECODE)) game->EnableWindow(false);
}

void MiniGame::BetResultHistory(const R_00_MINI_BET_RESULT_HIS& news) {
    if (auto* game = Game(news.szGAMECODE)) game->BetResultHistory(news.lHIS);
}

void MiniGame::CloseEndServer() {
    for (const auto& [code, game] : games_) game->CloseEndServer();
}

// The back key closes the window in front first.
void MiniGame::TakeBackKey(const BackKeyPressed& key) {
    // Leaves the key alone if another receiver took it or no window is open. Otherwise it is
    // marked as taken, so that one press doesn't act twice.
    if (key.taken || !MiniWindow::Front()) return;
    key.taken = true;
    MiniWindow::Front()->CloseWindow();
}

// Needs an existing PlayerScreen with at least two entries in miniGames. Each window gets its
// button before it joins the hub, because the hub's handlers use the button without checking it.
void AddMiniGames() {
    auto* screen = World::First<PlayerScreen>();
    Object* root = screen->object->Parent();
    auto* hub = ADD(MiniGame, root);
    auto* dice = ADD(GameMain_TaiXiu, root);
    dice->button = screen->miniGames[0]->Add<TaiXiuButton>();
    hub->AddGame(kDiceKind.code, dice);
    auto* snails = ADD(GameMain_Snail, root);
    snails->button = screen->miniGames[1]->Add<SnailButton>();
    hub->AddGame(kSnailKind.code, snails);
}

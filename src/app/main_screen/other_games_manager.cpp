/*
 * Fills the game buttons from the server's list and highlights them in turn. SetGamesInfo gives
 * the buttons their records, and later messages about files and player numbers find a button
 * through that record. The highlight is a chain of GameButtomAni routines, each of which starts
 * the next. Hovering stops the chain, and leaving resumes it at the following button.
 */
#include "app/main_screen/other_games_manager.h"

#include <algorithm>

#include "app/popup/loading.h"
#include "core/state/global_infos.h"
#include "net/session/session_requests.h"

namespace {

void Play(Figure& figure, const char* animation, bool loop) {
    // Clearing first keeps an earlier animation from running on beside the new one. GameButtomAni
    // reads the length from track 1, so the track used here must stay the same.
    figure.ClearTracks();
    figure.SetAnimation(1, animation, loop);
}

}  // namespace

ItemMainOtherGame* cOtherGamesManager::AddGame(Vec2 at, const std::string& gameCode) {
    m_OtherGame.push_back(Group(at, "m_OtherGame")->Add<ItemMainOtherGame>(gameCode));
    return m_OtherGame.back().get();
}

void cOtherGamesManager::OnCreate() {
    _g_Istance = this;
    On<R_00_REF_MAINGAMELIST01>(&cOtherGamesManager::SetGamesInfo);
    On<R_00_CHECK_ASSETBUNDLE01>(&cOtherGamesManager::HearBundles);
    On<R_00_REF_GAMECCUDATA01>(&cOtherGamesManager::HearCrowds);
}

void cOtherGamesManager::SetGamesInfo() {
    const auto& list = cGlobalInfos::GetGameList();
    // OnStart calls this too, possibly before a list exists. The buttons then stay as they are
    // until the list message calls it again.
    if (!list) return;
    int position = 0;
    for (const auto& entry : list->lGAMELIST) {
        for (const auto& game : m_OtherGame)
            if (game->gameCode == entry.szGAMECODE) game->SetInfo(entry, position);
        // Counts list entries, not buttons. If the second of three entries has no button, the
        // third still gets position 2.
        ++position;
    }
    Arrange();
    // Ends the running highlight chain. Otherwise every new list would add another chain beside
    // it.
    StopAll();
    for (const auto& game : m_OtherGame) Play(*game->m_skelAni, "normal", true);
    if (!m_OtherGame.empty()) Start(GameButtomAni(0));
}

ItemMainOtherGame* cOtherGamesManager::Find(const std::string& gameCode) const {
    const auto found = std::ranges::find_if(
        m_OtherGame, [&](const auto& game) { return game->_info && game->_info->gameCode == gameCode; });
    return found == m_OtherGame.end() ? nullptr : found->get();
}

// If no button has a record for this game, nothing here will check the files, so the loading
// display is ended instead.
void cOtherGamesManager::CheckAssetBundle(const std::string& strGameCode, const List<st00_ASSETBUNDLE01>& list) {
    if (auto* game = Find(strGameCode))
        game->CashingCheck(list);
    else
        PANEL_Loading::g_Instance->StopLoading();
}

void cOtherGamesManager::SetCCU(const List<st00_GAMECCU01>& list) {
    // Turns a percentage into a share: 45 becomes 0.45.
    for (const auto& crowd : list)
        if (auto* game = Find(crowd.szGAMECODE)) game->SetCCU(crowd.nPERCENT / 100.f);
}

void cOtherGamesManager::OnItemClick(ItemMainOtherGame* game) {
    _clickedGame = game;
    // While a download runs on one of the buttons, a click leads to the question about cancelling
    // and not to a lobby.
    if (std::ranges::any_of(m_OtherGame, [](const auto& one) { return one->isDownLoading; }))
        return game->AskToCancel();
    if (!game->_info->gameCode.empty()) SessionRequests::req_EnterLobby(game->_info->gameCode);
}

void cOtherGamesManager::OnItemOver(ItemMainOtherGame* game) {
    // The chain has to stop first, or it would soon play over the hovered button's animation.
    StopAll();
    for (const auto& one : m_OtherGame) Play(*one->m_skelAni, "normal", true);
    Play(*game->m_skelAni, "idle", true);
    _overGame = game;
}

void cOtherGamesManager::OnItemLeave() {
    if (!_overGame) return;
    Play(*_overGame->m_skelAni, "normal", true);
    const auto left = std::ranges::find(m_OtherGame, _overGame) - m_OtherGame.begin();
    // Continues after the button that was left and wraps around: with four buttons, leaving the
    // one at index 3 gives 4 % 4 = 0.
    Start(GameButtomAni(static_cast<int>((left + 1) % m_OtherGame.size())));
    _overGame = nullptr;
}

// Highlights a button after a second. Halfway through, it starts the same for the next one.
Routine cOtherGamesManager::GameButtomAni(int nIdx) {
    // A button whose figure data contains "00" is passed over, and the round begins again at the
    // first button.
    if (m_OtherGame[nIdx]->m_skelAni->Data().find("00") != std::string::npos) nIdx = 0;
    co_await Seconds(1);
    if (nIdx == 0 && m_skelCenter) Play(*m_skelCenter, "normal", false);
    Figure& tile = *m_OtherGame[nIdx]->m_skelAni;
    Play(tile, "idle", false);
    const float half = tile.Length(1) / 2;
    co_await Seconds(half);
    // The next routine begins with a wait of one second. If this animation lasts 2 seconds, the
    // next routine starts after 1 and highlights its button just as this one finishes. Other
    // lengths give an overlap or a pause.
    Start(GameButtomAni((nIdx + 1) % static_cast<int>(m_OtherGame.size())));
    co_await Seconds(half);
    Play(tile, "normal", true);
}

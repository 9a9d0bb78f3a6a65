/*
 * Shows dialogs with one or two answers, and leads from the table to another scene. PublicMessage
 * reuses TableDialog with a single button, and stores what that button should do until it is
 * tapped.
 */
#include "games/table/hud/table_dialog.h"

#include "core/state/scene_manager.h"
#include "core/text/tables/app.h"
#include "engine/scene/world.h"
#include "net/link/sockets.h"

TableDialog::TableDialog(Words title, Words message, Answer yes, Answer no)
    : yes_(std::move(yes)), no_(std::move(no)), title_(std::move(title)), message_(std::move(message)) {}

void TableDialog::Show(bool on) {
    constexpr int kFirst = 10;
    static int opened = 0;
    if (!on) return EnableWindow(false);
    if (IsOpen()) return;
    OpenApart(kDepth);
    // The counter is shared by all dialogs, so a later one lies above those opened before: 11,
    // then 12.
    m_panelMain->SetSortingOrder(kFirst + ++opened);
}

void TableDialog::Build() {
    MessageWindow(title_);
    m_lbMsg = Message(message_);
    if (!no_.call) {
        MiddleButton(yes_.caption, yes_.call);
        return;
    }
    LeftButton(yes_.caption, yes_.call);
    RightButton(no_.caption, no_.call);
}

void PublicMessage::Build() {
    // Must be set before TableDialog::Build, which reads the caption and the call.
    yes_ = {LTEXTUIIDX::CLOSE, CALL(PublicMsgYes)};
    TableDialog::Build();
}

void PublicMessage::Show(const std::string& title, const std::string& message, int okAction,
                         const std::string& nextScene) {
    SetTitle(title);
    m_lbMsg->SetText(message);
    popUpOkValueSave = okAction;
    szNextScene = nextScene;
    // If the message is already open this returns early, and only the texts and the action are
    // new.
    TableDialog::Show(true);
}

void PublicMessage::PublicMsgYes() {
    Close();
    // Reset to 0 so that one Show leads to one action at most.
    const int action = std::exchange(popUpOkValueSave, 0);
    if (action == 1) cSceneManager::LoadLevel(World::Knows(szNextScene) ? szNextScene : "Lobby", 0.3f);
    if (action == 2) cPopupManager::EndApp();
}

void LeaveTable(const std::function<void()>& askServer) {
    // Without an active game socket there is no server to ask, so the lobby loads directly.
    if (SubGameSocket::isActive)
        askServer();
    else
        cSceneManager::LoadLevel("Lobby", 0.3f);
}

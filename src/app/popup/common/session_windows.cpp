/*
 * Turns events of the session into calls on the shared windows. OnCreate subscribes the handlers,
 * and each handler picks the window and the form that suit its event. The questions about the
 * connection are kept from piling up: a lost connection is not asked about while another question
 * is open, and a successful sign-in closes them all.
 */
#include "app/popup/common/session_windows.h"

#include "app/popup/common/connection_popups.h"
#include "app/popup/common/ticker.h"
#include "app/popup/loading.h"
#include "app/popup/system_message_box.h"
#include "core/state/global_infos.h"
#include "core/state/scene_intro.h"
#include "core/text/tables/app.h"
#include "engine/scene/world.h"
#include "ui/anim/scene_actions.h"

namespace {

// Returns the open questions about the connection, except PANEL_PingDisconnect.
std::vector<PopupBase*> OpenQuestions() {
    // Both candidates are collected first, then those that are not on the popup stack are dropped.
    // The message box serves other purposes too, so it counts only if its text is about the
    // connection.
    std::vector<PopupBase*> open{PANEL_Reconnect::GetInstance()};
    if (auto* box = PANEL_MessageBox::GetInstance(); box->aboutConnection) open.push_back(box);
    std::erase_if(open, [](const PopupBase* one) { return !cPopupManager::gInstance->IsHave(one->object); });
    return open;
}

}  // namespace

void SessionWindows::OnCreate() {
    On<LoadingShown>(&SessionWindows::ShowLoading);
    On<ConnectionLost>(&SessionWindows::AskToComeBack);
    On<R_00_SHOW_ALREADYCONNECTED01>(&SessionWindows::ShowAlreadyConnected);
    On<R_00_SUCC_LOGIN01>(&SessionWindows::OnSignedIn);
    On<R_00_SHOW_NOTICEMSG01>(&SessionWindows::ShowNotice);
    On<RoomRefused>(&SessionWindows::ShowRefusal);
    On<BrowserMissing>(&SessionWindows::TellNoBrowser);
    On<R_00_SHOW_INCOMIUI>(&SessionWindows::PlayEntry);
}

void SessionWindows::ShowLoading(const LoadingShown& loading) {
    auto& window = *PANEL_Loading::g_Instance;
    // Switching the circle on always works. Switching it off is ignored while HasLastWord is true.
    if (loading.on || !window.HasLastWord()) window.EnableShow(LOADING_TYPE::ONLY_CIRCLE, loading.on);
}

// Another open question about the connection has to be answered first.
void SessionWindows::AskToComeBack(const ConnectionLost&) {
    if (OpenQuestions().empty()) PANEL_PingDisconnect::Instance->PingDisconnetOnoff(true);
}

// Closes the questions about the connection without running their answers.
void SessionWindows::OnSignedIn() {
    // The qualified call skips overrides such as PANEL_Reconnect::OnClose, which would announce
    // LoginButtonsWanted although the player is signed in.
    for (PopupBase* question : OpenQuestions()) question->PopupBase::OnClose();
    // OpenQuestions leaves this window out, so it is closed here, which also clears bDisPopup.
    PANEL_PingDisconnect::Instance->Withdraw();
}

void SessionWindows::ShowAlreadyConnected(const R_00_SHOW_ALREADYCONNECTED01& other) {
    PANEL_Loading::g_Instance->StopLoading();
    PANEL_Reconnect::GetInstance()->Show(true, other.nBTN_CHANGEPASS, other.szMESSAGE);
}

void SessionWindows::ShowNotice(const R_00_SHOW_NOTICEMSG01& notice) {
    auto* ticker = PANEL_ScrollMessage::g_Instance.get();
    // A popup notice goes to the message box, the other two forms to the ticker. Form -1 gives a
    // plain line there and form 2 a jackpot line with the photo. An nSKIP of 1 puts the line
    // before the waiting ones.
    if (notice.nMESSAGEFORM == MESSAGEFORM::POPUP) PANEL_SystemMessageBox::GetInstance()->Show(true, notice);
    const auto scroll = [&](const std::string& text, const std::string& photo, int form) {
        ticker->ShowMessage(text, notice.nCLOSESEC, 0, 0, notice.nSKIP == 1, photo, form);
    };
    if (notice.nMESSAGEFORM == MESSAGEFORM::TOPSCROLL) scroll(notice.szMESSAGE, "", -1);
    if (notice.nMESSAGEFORM == MESSAGEFORM::JACKPOT) scroll(notice.szJACKPOT_MESSAGE, notice.szJACKPOT_PHOTO, 2);
}

void SessionWindows::ShowRefusal(const RoomRefused& refusal) {
    constexpr int kOfTheRoom = 2;
    // Type 1 is only a line of five seconds. Type 0 opens a box whose button leads to the login
    // scene. Other types show nothing.
    if (refusal.type == 1)
        PANEL_ScrollMessage::g_Instance->ShowMessage(refusal.message, 5, 0, kOfTheRoom, false, "", -1);
    if (refusal.type != 0) return;
    PANEL_SystemMessageBox::GetInstance()->Show(true, {.szMESSAGE = refusal.message,
                                                       .nOKBTNACTION = OKBTNACTION::LOADSCENE,
                                                       .szNEXTSCENE = cGlobalInfos::_g_strLoginSceneName});
}

void SessionWindows::TellNoBrowser(const BrowserMissing&) {
    PANEL_ScrollMessage::g_Instance->ShowMessage(TextOf(LTEXTUIIDX::M_NO_BROWSER));
}

// The lobby plays its SceneAniMgr itself, because it has to know when that animation ends.
void SessionWindows::PlayEntry(const R_00_SHOW_INCOMIUI&) {
    for (Object* root : World::Roots())
        for (auto* mover : root->AllBelow<MoveTweener>(false)) mover->Play();
    // Instance is empty in a scene without such an animation.
    if (SceneAniMgr::Instance && World::CurrentScene() != cGlobalInfos::_g_strLobbySceneName)
        SceneAniMgr::Instance->AniPlay();
}

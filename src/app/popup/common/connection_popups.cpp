/*
 * Builds the windows that ask about a lost or refused connection and turns the answers into
 * requests. PANEL_PingDisconnect chooses its reaction by the current scene: it either withdraws
 * the question and connects in place, or loads a scene through Leave. Its flag bDisPopup keeps the
 * question from being opened twice. The other windows are filled when they are shown and pass the
 * answer to cSocketProcess, to listeners or to a stored callback.
 */
#include "app/popup/common/connection_popups.h"

#include "app/popup/loading.h"
#include "app/popup/popup_events.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/text/tables/app.h"
#include "engine/scene/world.h"
#include "net/link/socket_hooks.h"
#include "net/session/session_requests.h"
#include "net/session/socket_process.h"

namespace {

constexpr int kShown = 700;

// Moves a button sideways, to this distance from the middle.
void MoveTo(const Button& button, float x) {
    const Vec3 at = button.object->LocalPosition();
    button.object->SetLocalPosition({x, at.y, at.z});
}

}  // namespace

void PANEL_PingDisconnect::Build() {
    MessageWindow(LTEXTUIIDX::T_CONNECTION_LOST);
    m_lbTitle = Message(LTEXTUIIDX::T_RECONNECT);
    btnOk = LeftButton(LTEXTUIIDX::T_YES, CALL(PingReconnetYes));
    btnNo = RightButton(LTEXTUIIDX::T_NO, CALL(PingReconnetNo));
    m_btnClose = CloseButton();
    m_btnClose->onClick = CALL(PingReconnetNo);
}

void PANEL_PingDisconnect::OnCreate() {
    Instance = this;
    // Inside a web page the player can only answer Yes.
    const bool choice = !cGlobalInfos::IsInWebPage();
    // Without the other buttons, Yes moves from -kAnswerX to the middle.
    MoveTo(*btnOk, choice ? -kAnswerX : 0);
    btnNo->object->SetActive(choice);
    m_btnClose->object->SetActive(choice);
}

void PANEL_PingDisconnect::PingDisconnetOnoff(bool onoff) {
    if (!onoff) return EnableWindow(false);
    // Further reports of a lost connection stop here once AfterAnimation has set the flag.
    if (bDisPopup) return;
    OpenApart(kShown);
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, false);
}

void PANEL_PingDisconnect::Withdraw() {
    EnableWindow(false);
    bDisPopup = false;
}

void PANEL_PingDisconnect::AfterAnimation(int nValue) {
    PopupBase::AfterAnimation(nValue);
    bDisPopup = object->ActiveSelf();  // false if the player has answered while the window was still opening
}

// On the main screen and in the lobby, the request also makes the client connect and sign in again.
void PANEL_PingDisconnect::PingReconnetYes() {
    // The login scene and the main scene stay loaded, so there the question is withdrawn and may
    // come again. The lobby is loaded anew and then entered with the current game code. From
    // another scene, such as a table, Yes leads to the login scene, just as No does.
    const std::string& scene = World::CurrentScene();
    if (scene == cGlobalInfos::GetLoginSceneName()) {
        Withdraw();
        return SocketHooks::fetchAddress();
    }
    if (scene == cGlobalInfos::GetMainSceneName()) {
        Withdraw();
        return SessionRequests::req_ChangeLanguage();
    }
    const bool lobby = scene == cGlobalInfos::GetLobbySceneName();
    Leave(lobby ? scene : cGlobalInfos::GetLoginSceneName());
    if (lobby) cSocketProcess::req_EnterLobby(cGlobalInfos::GetGameCode());
}

void PANEL_PingDisconnect::PingReconnetNo() { Leave(cGlobalInfos::GetLoginSceneName()); }

void PANEL_PingDisconnect::Leave(const std::string& scene) {
    EnableWindow(false);
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    // When the load begins, bDisPopup is left alone, so once set it goes on blocking the question
    // while the scene changes. The loading circle stays on for the same time.
    if (cSceneManager::LoadLevel(scene, 1)) return;
    // The scene has not changed, so the question may be needed again.
    bDisPopup = false;
    PANEL_Loading::g_Instance->StopLoading();
}

void PANEL_Reconnect::Build() {
    MessageWindow(LTEXTUIIDX::T_LOGINFAILED);
    m_lbMsg = Message();
    m_btnReconnect = LeftButton(LTEXTUIIDX::T_TRYAGAIN, CALL(OnReconnect));
    m_btnChangePassword = RightButton(LTEXTUIIDX::T_CHANGEPASSWORD, CALL(OnChangePassword));
    m_btnClose = CloseButton();
}

void PANEL_Reconnect::Show(bool bShow, int nPasswordState, const std::string& strMessage) {
    // Hiding goes through OnClose, so it also announces LoginButtonsWanted.
    if (!bShow) return OnClose();
    m_lbMsg->SetText(strMessage);
    // With state 0 the button for trying again stands alone at 0. With 1 or 2 it moves to
    // -kAnswerX to make room for the second button.
    MoveTo(*m_btnReconnect, nPasswordState ? -kAnswerX : 0);
    m_btnChangePassword->object->SetActive(nPasswordState);
    m_btnClose->object->SetActive(nPasswordState);
    if (nPasswordState == 1 || nPasswordState == 2) m_btnChangePassword->SetUsable(nPasswordState == 1);
    Open();
}

void PANEL_Reconnect::OnReconnect() {
    // The window stays open during the new attempt. SessionWindows::OnSignedIn closes it after a
    // successful sign-in.
    cSocketProcess::_nReconnect = 1;
    cSocketProcess::_g_Instance->req_InfoLogin(cGlobalInfos::GetLoginID(), cGlobalInfos::GetLoginPassword());
}

void PANEL_Reconnect::OnChangePassword() { Announce(PasswordChangeWanted{}); }

void PANEL_Reconnect::OnClose() {
    // This runs when the player or Show closes the window. SessionWindows::OnSignedIn calls
    // PopupBase::OnClose directly and so skips the announcement.
    Announce(LoginButtonsWanted{});
    PopupBase::OnClose();
}

void PANEL_QuestionReconnectGame::Build() {
    MessageWindow(LTEXTUIIDX::T_REJOIN);
    m_lbMessage = Message();
    LeftButton(LTEXTUIIDX::T_OK, CALL(OnOK));
    RightButton(LTEXTUIIDX::T_NO, CALL(OnNo));
}

void PANEL_QuestionReconnectGame::Show(bool bShow, const R_00_SHOW_RECONNECTGAME01& info) {
    m_lbMessage->SetText(info.szMESSAGE);
    bShow ? Open() : OnClose();
}

void PANEL_QuestionReconnectGame::Answer(int reconnect) {
    cSocketProcess::_req_GameReconnect(reconnect);
    OnClose();
}

void PANEL_NetReconnector::Build() {
    MessageWindow(LTEXTUIIDX::T_CONNECTION_LOST);
    m_lbMsg = Message();
    m_btnYes = LeftButton(LTEXTUIIDX::T_YES, CALL(OnYES));
    m_btnNo = RightButton(LTEXTUIIDX::T_NO, CALL(OnNO));
    m_btnOK = MiddleButton(LTEXTUIIDX::T_OK, CALL(OnOK));
}

void PANEL_NetReconnector::Ask(Words msg, Ack eventAck, bool onlyOK) {
    SetMessage(msg);
    // A new question replaces the callback of an earlier one, which then gets no answer.
    _OnAck = std::move(eventAck);
    m_btnYes->object->SetActive(!onlyOK);
    m_btnNo->object->SetActive(!onlyOK);
    m_btnOK->object->SetActive(onlyOK);
    OpenApart(300);
}

void PANEL_NetReconnector::Tell(QA_ACK ack) {
    // The callback is taken out and the window closed before the call. So the callback may ask the
    // next question at once, and neither its window nor its new callback is lost when this method
    // ends.
    const auto tell = std::exchange(_OnAck, {});
    EnableWindow(false);
    tell(ack);
}

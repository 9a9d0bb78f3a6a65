/*
 * Creates the windows shared by the scenes and passes the back key through them. The popup stack
 * gets no parent, while the windows hang below the root that the caller hands in.
 */
#include "app/popup/common/common_popups.h"

#include "app/popup/common/connection_popups.h"
#include "app/popup/common/session_windows.h"
#include "app/popup/common/ticker.h"
#include "app/popup/common/top_depth_eff.h"
#include "app/popup/loading.h"
#include "app/popup/system_message_box.h"
#include "app/popup/web_view_popup.h"

void AddPopupManagers() { ADD(cPopupManager, nullptr); }

void AddCommonPopups(Object* uiRoot) {
    ADD(PANEL_MessageBox, uiRoot);
    ADD(PANEL_AutorizedMessage, uiRoot);
    ADD(PANEL_SystemMessageBox, uiRoot);
    ADD(PANEL_ScrollMessage, uiRoot);
    ADD(PANEL_TopDepthEff, uiRoot);
    ADD(PANEL_WebView, uiRoot);
    ADD(PANEL_PingDisconnect, uiRoot);
    ADD(PANEL_Reconnect, uiRoot);
    ADD(PANEL_QuestionReconnectGame, uiRoot);
    ADD(PANEL_NetReconnector, uiRoot);
    ADD(PANEL_Loading, uiRoot);
    ADD(SessionWindows, uiRoot);
}

// The question of PANEL_PingDisconnect has to be answered before the key can close another window.
bool PopupsTakeBackKey() {
    // The chain stops at the first true. The first three conditions only swallow the key, so
    // DeleteHighPopup, which acts on the stack, runs only if none of them holds.
    return PANEL_Loading::g_Instance->IsLoadingActive() || PANEL_WebView::IsEnableWindow() ||
           PANEL_PingDisconnect::Instance->object->ActiveSelf() || cPopupManager::gInstance->DeleteHighPopup();
}

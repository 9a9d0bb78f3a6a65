/*
 * Queues notices, shows them one by one in the system message box, and carries out what each asks
 * for when it is dismissed. AddSystemMessage shows a notice at once if the queue was empty.
 * DeleteSystemMessage removes the first one, acts on it and shows the next. Both rely on the front
 * of the queue being the notice on screen.
 */
#include <algorithm>
#include <tuple>

#include "app/popup/loading.h"
#include "app/popup/popup_events.h"
#include "app/popup/system_message_box.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "engine/device/device.h"
#include "net/link/socket_hooks.h"
#include "net/link/sockets.h"
#include "net/session/session_events.h"

namespace {

// Ties the fields that make two notices the same; nSKIP isn't among them. The tuple holds
// references, so the notice must outlive it.
auto WhatItSays(const R_00_SHOW_NOTICEMSG01& notice) {
    return std::tie(notice.szTITLE, notice.szMESSAGE, notice.nDISCONNECT, notice.nOKBTNACTION, notice.szNEXTSCENE,
                    notice.szOPENURL, notice.nCLOSESEC);
}

void LoadScene(const std::string& scene) {
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    // When LoadLevel returns false, the loading window is taken down again, so that the player can
    // go on in the current scene.
    if (!cSceneManager::LoadLevel(scene, 0.3f)) PANEL_Loading::g_Instance->StopLoading();
}

void OpenOnHostPage(const std::string& address) {
    if (Device::IsWebAddress(address)) Device::CallHostPage("OpenWebPage", address);
}

void DoWhatItSays(const R_00_SHOW_NOTICEMSG01& notice) {
    // A lambda, so that the session is added just for the actions that open an address.
    const auto address = [&] { return cGlobalInfos::AddressWithSession(notice.szOPENURL); };
    switch (static_cast<OKBTNACTION>(notice.nOKBTNACTION.value)) {
        case OKBTNACTION::LOADSCENE: return LoadScene(notice.szNEXTSCENE);
        case OKBTNACTION::EXITPROGRAM: return cPopupManager::EndApp();
        case OKBTNACTION::SHOW_LOGINUI: return Announce(LoginButtonsWanted{});
        case OKBTNACTION::OPENURL_BROWSER: Device::OpenAddress(address()); return;
        case OKBTNACTION::OPENURL_WEBVIEW:
            cGlobalInfos::IsInWebPage() ? OpenOnHostPage(address()) : Announce(PageWanted{address()});
            return;
        case OKBTNACTION::OPENURL_EXTCALL: return OpenOnHostPage(address());
        case OKBTNACTION::RELOGIN:
            if (!GameSocket::isActive) SocketHooks::fetchAddress();
            return;
        case OKBTNACTION::NONE: return;
    }
}

}  // namespace

void cPopupManager::EndApp() { cGlobalInfos::IsInWebPage() ? Device::CallHostPage("webPlayerClose") : Window::Quit(); }

void cPopupManager::AddSystemMessage(R_00_SHOW_NOTICEMSG01 info) {
    const auto same = [&](const auto& other) { return WhatItSays(other) == WhatItSays(info); };
    // Compares with the waiting notices and the one on screen. One that was already dismissed can
    // come again.
    if (info.nSKIP == 1 && std::any_of(_listSystemPopup.begin(), _listSystemPopup.end(), same)) return;
    _listSystemPopup.push_back(std::move(info));
    if (_listSystemPopup.size() == 1) ShowFirstNotice();
}

void cPopupManager::DeleteSystemMessage() {
    if (_listSystemPopup.empty()) return;
    // Taken out before its action runs, so that an action which changes the queue can't affect it.
    const auto read = std::move(_listSystemPopup.front());
    _listSystemPopup.pop_front();
    DoWhatItSays(read);
    ShowFirstNotice();
}

void cPopupManager::ShowFirstNotice() {
    auto* box = PANEL_SystemMessageBox::GetInstance();
    if (!box) return;
    if (_listSystemPopup.empty())
        box->EnableWindow(false);
    else
        box->Open(_listSystemPopup.front(), _nSystemLayer);
}

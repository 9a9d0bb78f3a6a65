/*
 * Creates the objects of the shared windows and offers them the back key first: an active loading
 * window swallows it, and otherwise the popup stack decides.
 */
#include "app/popup/common_popups.h"

#include "app/popup/loading.h"
#include "app/popup/message_box.h"

void AddPopupManagers() { Object::Make("cPopupManager")->Add<cPopupManager>(); }

void AddCommonPopups(Object* uiRoot) {
    Object::Make("PANEL_MessageBox", uiRoot)->Add<PANEL_MessageBox>();
    Object::Make("PANEL_AutorizedMessage", uiRoot)->Add<PANEL_AutorizedMessage>();
    Object::Make("PANEL_Loading", uiRoot)->Add<PANEL_Loading>();
}

bool PopupsTakeBackKey() {
    return PANEL_Loading::g_Instance->IsLoadingActive() || cPopupManager::gInstance->DeleteHighPopup();
}

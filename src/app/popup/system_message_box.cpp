/*
 * Leaves it to the popup manager when a notice appears: showing one only hands it over, and the
 * manager, as a friend, can call the private step that fills the window and opens it.
 */
#include "app/popup/system_message_box.h"

#include "core/text/tables/app.h"

void PANEL_SystemMessageBox::Build() {
    MessageWindow();
    m_lbMsg = Message();
    m_btnOk = MiddleButton(LTEXTUIIDX::CLOSE, CALL(OnOK));
    m_btnClose = CloseButton();
}

void PANEL_SystemMessageBox::Show(bool bShow, const R_00_SHOW_NOTICEMSG01& info) {
    bShow ? cPopupManager::gInstance->AddSystemMessage(info) : OnClose();
}

void PANEL_SystemMessageBox::Open(const R_00_SHOW_NOTICEMSG01& info, int depth) {
    SetTitle(info.szTITLE);
    m_lbMsg->SetText(info.szMESSAGE);
    // The cross appears only for a notice whose button has no action; otherwise the button alone
    // remains.
    m_btnClose->object->SetActive(info.nOKBTNACTION == OKBTNACTION::NONE);
    OpenApart(depth);
}

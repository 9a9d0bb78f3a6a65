#pragma once
#include "app/popup/popup_base.h"

// Shows a notice, whose nOKBTNACTION says what the button does.
class PANEL_SystemMessageBox : public Popup<PANEL_SystemMessageBox> {
public:
    FIELD(Label, m_lbMsg);
    FIELD(Button, m_btnOk);

    void Show(bool bShow, const R_00_SHOW_NOTICEMSG01& info);
    void OnOK() { OnClose(); }

    void Build() override;
    void OnClose() override { cPopupManager::gInstance->DeleteSystemMessage(); }

private:
    friend class cPopupManager;
    void Open(const R_00_SHOW_NOTICEMSG01& info, int depth);
};

/*
 * Declares the sign-in form, whose rows and OK button come from FormPopup.
 */
#pragma once
#include "app/login/pads/form_popup.h"

// Signs in with id and password, and suggests the stored ones.
class PANEL_Login : public Popup<PANEL_Login, FormPopup> {
public:
    FIELD(Label, m_lbAccount);
    FIELD(Label, m_lbPassword);
    FIELD(InputField, m_inputAccount);
    FIELD(InputField, m_inputPassword);
    FIELD(Button, m_btnLogin);
    FIELD(Label, m_lbFindPW);

    void Show(bool bShow) { bShow ? Open() : OnClose(); }
    void OnOK();
    void OnFindPassword();
    // EnableWindow(true) writes the stored id into the same field, so set another text only after
    // that.
    void SetAccount(const std::string& text) { m_inputAccount->SetValue(text); }

    void Build() override;
    void EnableWindow(bool bIsEnable) override;
};

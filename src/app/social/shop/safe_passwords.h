#pragma once
#include "app/login/pads/form_popup.h"
#include "protocol/main/safe.h"

// Both windows keep the password only while they are open.

// Lets the player choose the password of a new safe.
class PANEL_SafeSetPassword : public Popup<PANEL_SafeSetPassword, FormPopup> {
public:
    FIELD(Label, m_lbGuide);
    FIELD(InputField, m_inputPassword);
    FIELD(InputField, m_inputConfirmPassword);
    FIELD(Button, m_btnOKButton);

    void OnOK();

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void Show(const R_00_SHOW_SETSAFEPASS01& request);
    void ReturnSetPassword(bool bSuccess, const std::string& reply);
};

// Opens the safe with its password.
class PANEL_SafeInputPassword : public Popup<PANEL_SafeInputPassword, FormPopup> {
public:
    FIELD(InputField, m_inputPassword);
    FIELD(Button, m_btnOK);

    void OnOK();
    void OnFindPassword();

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void Show() { Open(); }
    void ReturnLogin(bool bSuccess, const std::string& reply);
};

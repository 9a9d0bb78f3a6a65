#pragma once
#include "app/login/pads/form_popup.h"

// Both windows serve two passwords: 0 that of the account, 1 that of the safe. -1: the window is closed.

// Has a forgotten password sent to the player's e-mail address.
class PANEL_FindPassword : public Popup<PANEL_FindPassword, FormPopup> {
public:
    FIELD(InputField, m_inputID);
    FIELD(InputField, m_inputEmail);
    FIELD(Button, m_btnOK);
    FIELD(Label, m_lbAccount);
    FIELD(Label, m_lbEmail);
    FIELD(Label, m_lbExplanation);

    void Show(bool bShow, int nType);
    void OnOK();
    // Letters, digits, one or two dots and one "@".
    static bool emailCheck(std::string_view text);

    void Build() override;
    void EnableWindow(bool bIsEnable) override;
    void OnClose() override;

    // For the older form of the server's answer.
    void ReturnFindPassword(bool bSuccess, const std::string& strReturn);

private:
    void ReturnFindPassword_json(bool bSuccess, const std::string& strReturn);
    void Report(bool sent);

    int _nType = -1;
};

// Changes a password that the player knows.
class PANEL_ChangePassword : public Popup<PANEL_ChangePassword, FormPopup> {
public:
    FIELD(InputField, m_inputPassword);
    FIELD(InputField, m_inputNewPassword);
    FIELD(InputField, m_inputConfirmNewPassword);
    FIELD(Button, m_btnOk);
    FIELD(Label, m_lbPassword);
    FIELD(Label, m_lbNewPassword);
    FIELD(Label, m_lbNewConfirmPassword);
    FIELD(Label, m_lbGuide);

    // With an action the caller opens the window itself, there.
    void Show(bool bShow, int nType, Call action = {});
    void OnOK();

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;
    void OnClose() override;

private:
    void ShowForAccount() { Show(true, 0); }
    void ChangePasswrodReturnFunc(bool bSuccess, const std::string& strReturn);

    int _nType = -1;
};

// The windows that change or find a password, for a scene where the player can ask for them.
void AddPasswordPopups(Object* uiRoot);

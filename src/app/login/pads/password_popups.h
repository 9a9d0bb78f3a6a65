#pragma once
#include "app/login/pads/form_popup.h"

// Both windows serve two passwords, chosen by their type: 0 the account's, 1 the safe's. -1 means neither.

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
    // Whether the text has only letters, digits, one or two dots and one "@".
    static bool emailCheck(std::string_view text);

    void Build() override;
    void EnableWindow(bool bIsEnable) override;
    void OnClose() override;

    // Reads the older form of the server's answer.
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

    // If there is an action, it is called instead of opening the window.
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

// Adds the windows that change a password or have a forgotten one sent.
void AddPasswordPopups(Object* uiRoot);

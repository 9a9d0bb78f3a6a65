#pragma once
#include "app/login/pads/form_popup.h"
#include "app/popup/message_box.h"

// Creates an account after a captcha, and signs in with it.
class PANEL_SignUp : public Popup<PANEL_SignUp, FormPopup> {
public:
    FIELD(InputField, m_inputID);
    FIELD(InputField, m_inputPW);
    FIELD(InputField, m_inputPWConfirm);
    FIELD(InputField, m_inputEmail);
    FIELD(Button, m_btnOK);
    FIELD(Label, m_lbExplanationID);
    FIELD(Label, m_lbExplanationPW);
    FIELD(Label, m_lbExplanationEmail);
    std::string szRegisterEmail;

    void Show(bool bShow) { bShow ? Open() : OnClose(); }
    // Shows the captcha, which calls OnOK once it is solved.
    void CheckCapcha();
    void OnOK();
    // Returns 0, or the first rule that the form breaks: 1 id, 2 password, 3 e-mail, 4 repeated password, 5 a space in
    // the password.
    int CheckInfo() const;
    // Whether the text has only digits, or none at all.
    static bool textCheck(std::string_view text);
    void RetryAddFriend(QA_ACK ack);
    void JoinLogin();

    void Build() override;
    void EnableWindow(bool bIsEnable) override;
    void OnClose() override;

    // Reads the older form of the server's answer.
    void ReturnDoneSignUp(bool bSuccess, const std::string& strReturn);

private:
    void ReturnDoneSignUp_json(bool bSuccess, const std::string& strReturn);
    // Shows the result for the code that the server sent; none means that there was no usable answer.
    void Report(const std::optional<std::string>& code);

    int _nResultCode = -1;
    std::string _strID, _strPW;
};

/*
 * Fills the sign-in form with the stored id and password, checks what the player enters, and signs
 * in through cLoginInterface. When the stored count of failures is too high, a captcha comes
 * first.
 */
#include "app/login/pads/login_popup.h"

#include "app/login/login_interface.h"
#include "app/login/pads/captcha_popup.h"
#include "app/login/pads/password_popups.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"

void PANEL_Login::Build() {
    Form({760, 420}, LTEXTUIIDX::T_LOGIN);
    m_lbAccount = Caption(0, LTEXTUIIDX::T_ACCOUNT);
    m_inputAccount = Input(0);
    m_lbPassword = Caption(1, LTEXTUIIDX::T_PASSWORD);
    m_inputPassword = Input(1, 1, InputField::Kind::kPassword);
    m_btnLogin = OkButton(-160, LTEXTUIIDX::T_LOGIN, CALL(OnOK));
    m_lbFindPW = CaptionOf(OtherButton(160, LTEXTUIIDX::T_FINDPASSWORD, CALL(OnFindPassword)));
    m_btnClose = CloseButton();
}

void PANEL_Login::EnableWindow(bool bIsEnable) {
    FormPopup::EnableWindow(bIsEnable);
    if (!bIsEnable) return;
    m_inputAccount->SetValue(Config::getString(CONFIGIDX::LOGIN_ID));
    m_inputPassword->SetValue(Config::getString(CONFIGIDX::LOGIN_PASS));
}

void PANEL_Login::OnOK() {
    constexpr int kRefusals = 2;
    const auto id = m_inputAccount->Value(), password = m_inputPassword->Value();
    if (!cLoginInterface::CheckLogin(id, password)) return;
    // A count of 2 still signs in; from 3 on the captcha opens instead. Solving it sets the count
    // to 0 but doesn't sign in, so the player presses the button again.
    if (Config::getInt(CONFIGIDX::LOGINFAILED) > kRefusals)
        return PANEL_Capcha::GetInstance()->Show(true, _CAPCHA::LOGIN);
    cLoginInterface::SignIn(id, password);
}

void PANEL_Login::OnFindPassword() { PANEL_FindPassword::GetInstance()->Show(true, 0); }

/*
 * The two windows collect a password for the safe and send it to a web page; the game session is
 * asked to go on only after that page has accepted it. OnOK in either window goes through
 * AskForSafe, which turns the waiting circle on, and the matching Return method turns it off once
 * it has a verdict. A new password is followed by _req_SafeOpenCheck, an entered one by
 * _req_SafeOpen, and then the window closes. A refusal leaves the window open for another try.
 */
#include "app/social/shop/safe_passwords.h"

#include "app/login/feedback.h"
#include "app/login/pads/password_popups.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "core/web/www_manager.h"
#include "net/session/session_requests.h"

namespace {

// Both limits hold for a new password. The window that asks for an existing one accepts a single
// character or more, but shares kLongest, so whatever could be set can also be typed in.
constexpr size_t kShortest = 6, kLongest = 12;

// Whether a password may be sent in this address: over https, or to this machine for practice.
bool IsPrivate(const std::string& address) {
    // The host is compared as a whole, so a longer name that merely begins with "localhost" does
    // not pass. The address is put in lower case first because the scheme of a URL may be written
    // in capitals.
    const std::string host = Http::Host(address);
    return Lower(address).starts_with("https://") || host == "127.0.0.1" || host == "localhost";
}

void AskForSafe(Component& window, WEBURL page, const std::string& password, cWWWManager::DelegateReturn answer) {
    const std::string address = cWWWManager::Get_UrlStatic(page);
    // Tested before the circle is turned on and before the password leaves, so a refused address
    // has no other effect than the message.
    if (!IsPrivate(address)) return ShowInTicker(LTEXTUIIDX::M_SAFE_NOT_PRIVATE);
    ShowCircle(true);
    const Http::Fields values{
        {"uid", cGlobalInfos::GetLoginID()}, {"upwd", password}, {"gcode", cGlobalInfos::GetGameCode()}};
    window.Start(cWWWManager::StartDownloadURL(WithQuery(address, values), {}, std::move(answer)));
}

}  // namespace

void PANEL_SafeSetPassword::Build() {
    using Kind = InputField::Kind;
    Form({800, 500}, LTEXTUIIDX::T_NEW_PASSWORD);
    Caption(0, LTEXTUIIDX::T_PASSWORD);
    m_inputPassword = Input(0, kShortest, Kind::kPassword);
    Caption(1, LTEXTUIIDX::T_CONFIRMPASSWORD);
    m_inputConfirmPassword = Input(1, kShortest, Kind::kPassword);
    m_inputPassword->limit = m_inputConfirmPassword->limit = kLongest;
    m_lbGuide = Paragraph({0, -72}, {720, 80}, {}, Style::kSmall);
    m_btnOKButton = OkButton(0, LTEXTUIIDX::T_OK, CALL(OnOK));
    CloseButton();
}

void PANEL_SafeSetPassword::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_SETSAFEPASS01>(&PANEL_SafeSetPassword::Show);
}

void PANEL_SafeSetPassword::Show(const R_00_SHOW_SETSAFEPASS01& request) {
    m_lbGuide->SetText(request.szGUIDEMSG);
    Open();
}

void PANEL_SafeSetPassword::EnableWindow(bool bIsEnable) {
    EmptyInputs();
    Popup::EnableWindow(bIsEnable);
}

void PANEL_SafeSetPassword::OnOK() {
    if (m_inputPassword->Value() != m_inputConfirmPassword->Value())
        return ShowInTicker(LTEXTUIIDX::M_REGIST_ERROR_CONFIRM);
    AskForSafe(*this, WEBURL::REQ_SET_BOX_PASSWORD, m_inputPassword->Value(),
               {this, &PANEL_SafeSetPassword::ReturnSetPassword});
}

void PANEL_SafeSetPassword::ReturnSetPassword(bool, const std::string& reply) {
    const auto accepted = Accepted(reply);
    if (!accepted) return;
    ShowCircle(false);
    // The result is an optional: the test above asks whether there is a verdict at all, this one
    // what it says. Without the star, a refused password would be reported as a success.
    if (!*accepted) return ShowInTicker(LTEXTUIIDX::M_PW_CHANGE_FAILED);
    ShowInTicker(LTEXTUIIDX::SETBOXPASS_SUCCESS);
    SessionRequests::_req_SafeOpenCheck();
    OnClose();
}

void PANEL_SafeInputPassword::Build() {
    Form({800, 420}, LTEXTUIIDX::T_SET_SAFEBOX_PASSWORD);
    Caption(0, LTEXTUIIDX::T_PASSWORD);
    m_inputPassword = Input(0, 1, InputField::Kind::kPassword, LTEXTUIIDX::T_PASSWORD);
    m_inputPassword->limit = kLongest;
    m_btnOK = OkButton(154, LTEXTUIIDX::T_UNLOCK, CALL(OnOK));
    OtherButton(-154, LTEXTUIIDX::T_FINDPASSWORD, CALL(OnFindPassword));
    CloseButton();
}

void PANEL_SafeInputPassword::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_INPUTSAFEPASS01>(&PANEL_SafeInputPassword::Show);
}

void PANEL_SafeInputPassword::EnableWindow(bool bIsEnable) {
    EmptyInputs();
    Popup::EnableWindow(bIsEnable);
}

void PANEL_SafeInputPassword::OnOK() {
    AskForSafe(*this, WEBURL::REQ_LOGIN_BOX, m_inputPassword->Value(), {this, &PANEL_SafeInputPassword::ReturnLogin});
}

void PANEL_SafeInputPassword::ReturnLogin(bool, const std::string& reply) {
    const auto accepted = Accepted(reply);
    if (!accepted) return;
    ShowCircle(false);
    if (!*accepted) return ShowInTicker(LTEXTUIIDX::M_SAFEPWERROR);
    SessionRequests::_req_SafeOpen();
    OnClose();
}

void PANEL_SafeInputPassword::OnFindPassword() {
    constexpr int kSafe = 1;
    OnClose();
    PANEL_FindPassword::GetInstance()->Show(true, kSafe);
}

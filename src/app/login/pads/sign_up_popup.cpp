#include "app/login/pads/sign_up_popup.h"

#include <algorithm>

#include "app/login/feedback.h"
#include "app/login/login_interface.h"
#include "app/login/pads/captcha_popup.h"
#include "app/login/pads/login_popup.h"
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "core/web/www_manager.h"
#include "engine/base/characters.h"
#include "engine/device/device.h"

namespace {

constexpr size_t kShortest = 6;

bool IsPlain(const std::string& text, std::string_view alsoAllowed = "") {
    return std::ranges::all_of(text, [=](unsigned char c) {
        return (c < 128 && std::isalnum(c)) || alsoAllowed.find(static_cast<char>(c)) != alsoAllowed.npos;
    });
}

bool IsGoodEmail(const std::string& email) {
    return cGlobalFunctions::IsValidEmail(email) && IsPlain(email, "-_.@") && email.find('.') != email.npos &&
           std::ranges::count(email, '@') == 1;
}

std::string ResultText(int code, const std::string& email) {
    constexpr int kFirst = 99, kLast = 109;
    if (code == 0) return TextOf(LTEXTUIIDX::M_REGIST_ACCOUNT_RESULT_0) + " [" + email + "].";
    const bool known = code >= kFirst && code <= kLast;
    const int first = static_cast<int>(LTEXTUIIDX::M_REGIST_ACCOUNT_RESULT_99);
    return known ? LTEXTUI::get(first + code - kFirst) : TextOf(LTEXTUIIDX::M_REGIST_ACCOUNT_RESULT_DEFAULT);
}

}  // namespace

void PANEL_SignUp::Build() {
    using Kind = InputField::Kind;
    Form({960, 560}, LTEXTUIIDX::T_SIGNUPTITLE, Captions::kRight);
    m_inputID = Input(0, 1, cGlobalInfos::IsPlatformIOS() ? Kind::kEmail : Kind::kText, LTEXTUIIDX::SIGNUP_ID);
    m_lbExplanationID = Caption(0, LTEXTUIIDX::M_EXPLANATION_ID);
    m_inputPW = Input(1, 1, Kind::kPassword, LTEXTUIIDX::SIGNUP_PW);
    m_lbExplanationPW = Caption(1, LTEXTUIIDX::M_EXPLANATION_PW);
    m_inputPWConfirm = Input(2, 1, Kind::kPassword, LTEXTUIIDX::SIGNUP_PWRE);
    m_inputEmail = Input(3, 1, Kind::kEmail, LTEXTUIIDX::SIGNUP_EMAIL);
    m_lbExplanationEmail = Caption(3, LTEXTUIIDX::M_EXPLANATION_EMAIL);
    m_btnOK = OkButton(0, LTEXTUIIDX::T_SIGNUP, CALL(CheckCapcha));
    m_btnClose = CloseButton();
}

void PANEL_SignUp::EnableWindow(bool bIsEnable) {
    FormPopup::EnableWindow(bIsEnable);
    if (!bIsEnable) return;
    _nResultCode = -1;
    EmptyInputs();
}

void PANEL_SignUp::OnClose() {
    EmptyInputs();
    szRegisterEmail.clear();
    FormPopup::OnClose();
}

void PANEL_SignUp::CheckCapcha() {
    szRegisterEmail = m_inputEmail->Value();
    PANEL_Capcha::GetInstance()->Show(true, _CAPCHA::SIGNUP);
}

int PANEL_SignUp::CheckInfo() const {
    const auto &id = m_inputID->Value(), &password = m_inputPW->Value();
    if (id.size() < kShortest || !IsPlain(id)) return 1;
    if (CharacterStarts(password).size() <= kShortest) return 2;  // the last start is the end of the text
    if (!IsGoodEmail(m_inputEmail->Value())) return 3;
    if (password != m_inputPWConfirm->Value()) return 4;
    return password.find(' ') == password.npos ? 0 : 5;
}

void PANEL_SignUp::OnOK() {
    using enum LTEXTUIIDX;
    constexpr LTEXTUIIDX kMistakes[] = {M_REGIST_ERROR_ID, M_REGIST_ERROR_PW, M_REGIST_ERROR_EMAIL,
                                        M_REGIST_ERROR_CONFIRM, M_LOGIN_ERROR_PW};
    _strID = m_inputID->Value();
    _strPW = m_inputPW->Value();
    if (const int rule = CheckInfo()) return ShowInTicker(kMistakes[rule - 1], 3);
    ShowCircle(true);
    const Http::Fields form{{"accName", _strID},
                            {"accpass", _strPW},
                            {"accemail", m_inputEmail->Value()},
                            {"provideid", cGlobalInfos::GetPartnerID()},
                            {"platform", cGlobalInfos::GetPlatformString()},
                            {"gcode", cGlobalInfos::GetGameCode()},
                            {"accuniqid", Device::uniqueId}};
    Start(cWWWManager::RequestPost(cWWWManager::Get_UrlStatic(WEBURL::REQ_ACCOUNT_REGISTER), form, {},
                                   {this, &PANEL_SignUp::ReturnDoneSignUp_json}));
}

void PANEL_SignUp::ReturnDoneSignUp_json(bool bSuccess, const std::string& strReturn) {
    Report(bSuccess ? WebValue(strReturn) : std::nullopt);
}

void PANEL_SignUp::ReturnDoneSignUp(bool bSuccess, const std::string& strReturn) {
    Report(bSuccess ? BodyOf(strReturn) : std::nullopt);
}

void PANEL_SignUp::Report(const std::optional<std::string>& code) {
    // Without a code the result is unknown. A code that is negative or not a number keeps the earlier result.
    if (!code)
        _nResultCode = -1;
    else if (const int number = NumberFrom(Pieces(*code)[0]).value_or(-1); number >= 0)
        _nResultCode = number;
    const auto text = ResultText(_nResultCode, szRegisterEmail);
    if (_nResultCode != 0) return ShowBox(MESSAGE_WINDOW_TYPE::OK, text);
    ShowBox(MESSAGE_WINDOW_TYPE::OK, text, {this, &PANEL_SignUp::RetryAddFriend});
    OnClose();
    PANEL_Login::GetInstance()->OnClose();
}

void PANEL_SignUp::RetryAddFriend(QA_ACK ack) {
    if (ack == QA_ACK::OK) JoinLogin();
}

void PANEL_SignUp::JoinLogin() {
    if (cLoginInterface::CheckLogin(_strID, _strPW)) cLoginInterface::SignIn(_strID, _strPW);
}

bool PANEL_SignUp::textCheck(std::string_view text) {
    const auto digits = std::ranges::count_if(text, [](char sign) { return sign >= '0' && sign <= '9'; });
    return digits == 0 || digits == std::ssize(text);
}

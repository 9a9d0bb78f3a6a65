/*
 * Holds two forms: one has a password sent by e-mail, the other replaces a password. Both serve
 * the account, type 0, and the safe, type 1. Show stores the type before the window opens, OnOK
 * chooses the server page by it, and OnClose sets it back to -1. Replies arrive in callbacks: the
 * first form reports the result in a box and closes, the second hands the reply to
 * webChangePassword.
 */
#include "app/login/pads/password_popups.h"

#include <algorithm>
#include <cctype>

#include "app/login/feedback.h"
#include "app/login/web/web_change_password.h"
#include "app/popup/popup_events.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/phrases.h"
#include "core/text/tables/app.h"
#include "core/web/palun_json.h"
#include "core/web/web_reply.h"
#include "core/web/www_manager.h"

namespace {

constexpr size_t kShortest = 6, kLongest = 12;

// Replaces the password that the automatic sign-in uses, if any.
void KeepForNextStart(const std::string& password) {
    const bool stored = !Config::getString(CONFIGIDX::LOGIN_PASS).empty();
    // An empty store stays empty, and if FACEBOOKLOGIN_BEFORE isn't 0, the stored password is left
    // alone.
    if (stored && Config::getInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE) == 0)
        Config::setString(CONFIGIDX::LOGIN_PASS, password);
}

}  // namespace

void AddPasswordPopups(Object* uiRoot) {
    ADD(PANEL_FindPassword, uiRoot);
    ADD(PANEL_ChangePassword, uiRoot);
}

void PANEL_FindPassword::Build() {
    const auto kind = cGlobalInfos::IsPlatformIOS() ? InputField::Kind::kEmail : InputField::Kind::kText;
    Form({760, 500}, LTEXTUIIDX::T_FINDPASSWORD);
    m_lbAccount = Caption(0, LTEXTUIIDX::T_ACCOUNT);
    m_inputID = Input(0, 1, kind);
    m_lbEmail = Caption(1, LTEXTUIIDX::T_EMAIL);
    m_inputEmail = Input(1, 1, InputField::Kind::kEmail);
    m_lbExplanation = Paragraph({0, -84}, {680, 70}, LTEXTUIIDX::M_EXPLANATION_FINDPASSWORD, Style::kSmall);
    m_btnOK = OkButton(0, LTEXTUIIDX::T_OK, CALL(OnOK));
    m_btnClose = CloseButton();
}

void PANEL_FindPassword::Show(bool bShow, int nType) {
    _nType = nType;
    bShow ? Open() : OnClose();
}

void PANEL_FindPassword::EnableWindow(bool bIsEnable) {
    FormPopup::EnableWindow(bIsEnable);
    if (!bIsEnable) return;
    // The safe belongs to the player who is signed in, so the id can't be changed.
    const bool safe = _nType == 1;
    const auto& player = cGlobalInfos::GetMainMyInfo();
    m_inputEmail->SetValue("");
    // The test of `player` keeps a missing one from being read; the id is then empty.
    m_inputID->SetValue(safe && player ? player->szID : "");
    m_inputID->SetEnabled(!safe);
}

void PANEL_FindPassword::OnClose() {
    _nType = -1;
    FormPopup::OnClose();
}

void PANEL_FindPassword::OnOK() {
    if (!cGlobalFunctions::IsValidEmail(m_inputEmail->Value())) return ShowInTicker(LTEXTUIIDX::M_REGIST_ERROR_EMAIL);
    ShowCircle(true);
    const auto page = _nType == 0 ? WEBURL::REQ_FIND_PASSWORD : WEBURL::REQ_FIND_BOX_PASSWORD;
    const auto address = WithQuery(
        cWWWManager::Get_UrlStatic(page),
        {{"id", m_inputID->Value()}, {"email", m_inputEmail->Value()}, {"gcode", cGlobalInfos::GetGameCode()}});
    Start(cWWWManager::StartDownloadURL(address, {}, {this, &PANEL_FindPassword::ReturnFindPassword_json}));
}

void PANEL_FindPassword::ReturnFindPassword_json(bool bSuccess, const std::string& strReturn) {
    const auto reply = JsonText::Read(strReturn);
    // Success needs exactly one entry, jsonrtn0, with the number 0. A value that can't be read as
    // a number gives an empty optional, which isn't equal to 0 and so counts as a failure.
    Report(bSuccess && reply && reply->Entries().size() == 1 && NumberFrom((*reply)["jsonrtn0"]) == 0);
}

void PANEL_FindPassword::ReturnFindPassword(bool bSuccess, const std::string& strReturn) {
    Report(bSuccess && NumberFrom(Pieces(BodyOf(strReturn).value_or(""))[0]) == 0);
}

void PANEL_FindPassword::Report(bool sent) {
    ShowBox(MESSAGE_WINDOW_TYPE::OK, sent ? LTEXTUIIDX::M_SEND_PW_TO_EMAIL : LTEXTUIIDX::M_FIND_PASS_ERROR_EMAIL);
    OnClose();
}

void PANEL_ChangePassword::Build() {
    using Kind = InputField::Kind;
    Form({800, 560}, LTEXTUIIDX::T_CHANGEPASSWORD);
    m_lbPassword = Caption(0, LTEXTUIIDX::FINDPW_PW);
    m_inputPassword = Input(0, 1, Kind::kPassword);
    m_lbNewPassword = Caption(1, LTEXTUIIDX::T_NEW_PASSWORD);
    // The lower bound is the same for the account and the safe; Show sets the upper one.
    m_inputNewPassword = Input(1, kShortest, Kind::kPassword);
    m_lbNewConfirmPassword = Caption(2, LTEXTUIIDX::T_CONFIRMPASSWORD);
    m_inputConfirmNewPassword = Input(2, kShortest, Kind::kPassword);
    m_lbGuide = Text({0, -122}, 700, {}, Style::kSmall);
    m_btnOk = OkButton(0, LTEXTUIIDX::T_OK, CALL(OnOK));
    m_btnClose = CloseButton();
}

void PANEL_ChangePassword::OnCreate() {
    Popup::OnCreate();
    On<PasswordChangeWanted>(&PANEL_ChangePassword::ShowForAccount);
}

void PANEL_ChangePassword::Show(bool bShow, int nType, Call action) {
    _nType = nType;
    // Type 0 allows 6 to 12 characters, and the guide says "6–12"; type 1 allows only 6, and it
    // says "6". Any other type keeps the bounds and the guide of the call before.
    if (nType == 0 || nType == 1) {
        // A new password for the safe must have exactly kShortest characters.
        const size_t most = nType == 0 ? kLongest : kShortest;
        for (const auto& input : {m_inputNewPassword, m_inputConfirmNewPassword}) SetMost(input.get(), most);
        m_inputPassword->limit = nType == 0 ? 0 : kLongest;  // for the safe, the same limit as where it is opened
        const auto lengths = most == kShortest ? fmt::format("{}", most) : fmt::format("{}–{}", kShortest, most);
        m_lbGuide->SetText(Filled(TextOf(LTEXTUIIDX::T_SET_SAFEBOX_PASSWORD_GUIDE), {{"@count", lengths}}));
    }
    // An action takes the place of Open, so it has to open the window itself if that is wanted. On
    // closing it is ignored.
    if (!bShow)
        OnClose();
    else if (action)
        action();
    else
        Open();
}

void PANEL_ChangePassword::EnableWindow(bool bIsEnable) {
    // The inputs are emptied before the base class checks their lengths, so the OK button starts
    // unusable. This is done for false too, so that no typed password stays in the fields.
    EmptyInputs();
    FormPopup::EnableWindow(bIsEnable);
}

void PANEL_ChangePassword::OnClose() {
    _nType = -1;
    FormPopup::OnClose();
}

void PANEL_ChangePassword::OnOK() {
    const auto &old = m_inputPassword->Value(), &fresh = m_inputNewPassword->Value();
    if (fresh != m_inputConfirmNewPassword->Value()) return ShowInTicker(LTEXTUIIDX::M_REGIST_ERROR_CONFIRM);
    const bool account = _nType == 0;
    // Spaces are refused only in the password of the account.
    if (account && fresh.find(' ') != fresh.npos) return ShowInTicker(LTEXTUIIDX::M_LOGIN_ERROR_PW);
    ShowCircle(true);
    const std::string id = cGlobalInfos::GetLoginID();
    // The id must stay the first field, because the account case replaces values.front() below.
    Http::Fields values{{"id", id}, {"old", old}, {"new", fresh}, {"gcode", cGlobalInfos::GetGameCode()}};
    const cWWWManager::DelegateReturn answer{this, &PANEL_ChangePassword::ChangePasswrodReturnFunc};
    if (!account) {
        const auto page = cWWWManager::Get_UrlStatic(WEBURL::REQ_CHANGE_BOX_PASSWORD);
        Start(cWWWManager::StartDownloadURL(WithQuery(page, values), {}, answer));
        return;
    }
    // The server expects the id to be escaped twice: here and by the form.
    values.front().second = Http::Escape(id);
    // The web manager runs the request, because this window may be gone before the answer comes.
    const auto page = cWWWManager::Get_UrlStatic(WEBURL::REQ_CHANGE_PASSWORD);
    // The lambda holds copies of the strings, which outlast the input fields. The new password is
    // stored only if the same id is still signed in, since that can change while the request runs.
    // Storing comes before the callback and needs nothing from this window.
    const auto store = [=](bool bSuccess, const std::string& strReturn) {
        if (bSuccess && Accepted(strReturn) == true && id == cGlobalInfos::GetLoginID()) KeepForNextStart(fresh);
        answer(bSuccess, strReturn);
    };
    cWWWManager::GetInstance()->Start(cWWWManager::RequestPost(page, values, {}, store));
}

void PANEL_ChangePassword::ChangePasswrodReturnFunc(bool bSuccess, const std::string& strReturn) {
    ShowCircle(false);
    // A failed request is passed on as an empty reply, so that one method handles both outcomes.
    webChangePassword::ProcessChangePassword_json(bSuccess ? strReturn : "");
}

bool PANEL_FindPassword::emailCheck(std::string_view text) {
    const auto plain = [](unsigned char sign) {
        // The limit of 128 keeps out the letters beyond ASCII that isalnum accepts in some
        // locales.
        return sign == '.' || sign == '@' || (sign < 128 && std::isalnum(sign));
    };
    // Dots on both sides of the '@' are counted together: one before and one after it pass, a
    // third is refused. An empty text fails because it has no dot.
    const auto dots = std::ranges::count(text, '.');
    return std::ranges::all_of(text, plain) && (dots == 1 || dots == 2) && std::ranges::count(text, '@') == 1;
}

#include "app/login/login_interface.h"

#include "app/login/feedback.h"
#include "app/login/login_ui_manager.h"
#include "app/login/pads/form_popup.h"
#include "app/login/pads/login_popup.h"
#include "app/login/pads/password_popups.h"
#include "app/login/pads/sign_up_popup.h"
#include "app/login/web/web_connect_info.h"
#include "app/login/web/web_login.h"
#include "app/popup/common/common_popups.h"
#include "app/popup/loading.h"
#include "core/assets/atlas_set.h"
#include "core/sound/sound_manager.h"
#include "core/state/global_infos.h"
#include "core/state/scene_intro.h"
#include "core/state/screen_manager.h"
#include "core/store/config.h"
#include "core/store/launch_settings.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "engine/device/window.h"
#include "net/link/sockets.h"
#include "platform/device/java_call.h"

void cLoginInterface::Build() {
    object->Add<Panel>()->SetDepth(1);
    const auto middle = In(Held({}, "middle"));
    Sprite* title = Image({0, 262}, "LOGO", {}, "Main");
    title->SetAlpha(0);
    auto* arrival = title->object->Add<SceneAniItem>();
    arrival->topSprite = title;
    arrival->startPos = {0, 80};
    object->Add<SceneAniMgr>()->aniItem = {arrival};

    pad = Group({0, -76});
    BuildPad();
    snail = FigureAt({330, 190}, {220, 160}, "SNAIL");
    intro = FigureAt({0, 70}, {520, 270}, "LOGIN_INTRO");  // in front of the pad, over which it fades away
    test = Text({0, -340}, 1200, "", Style::kSmall);
}

void cLoginInterface::BuildPad() {
    constexpr Vec2 kPlate{900, 400}, kWide{390, 80};
    constexpr float kLeft = -215, kRight = 215, kRows[] = {62, -36, -134};
    const auto in = In(pad.get());
    Image({}, "SHADOW", kPlate + Vec2{96, 96});
    Image({}, "PLATE", kPlate);
    Image({0, 164}, "PLATE_TITLE", {kPlate.x, 72});
    m_sprMsg = Image({0, 166}, cGlobalFunctions::SetImageLanguage("TEXT_LOGIN"), {}, "Main");

    m_inputId = InputAt({kLeft - 43, kRows[0]}, 304, LTEXTUIIDX::T_ACCOUNT);
    IconAt({kLeft + 157, kRows[0]}, "ICON_PERSON", CALL(OnSavedLogin));
    m_inputPW = InputAt({kLeft, kRows[1]}, 390, LTEXTUIIDX::T_PASSWORD, InputField::Kind::kPassword);
    const auto find = cGlobalFunctions::SetImageLanguage("BTN_FINDPW");
    const auto over = cGlobalFunctions::SetImageLanguage("BTN_FINDPW_OVER");
    m_btnFindPW = IconAt({kLeft, kRows[2]}, find, CALL(OnFindPassword), {}, "Main");
    m_btnFindPW->SetSprites(find, over, over, find);

    login_ = ButtonAt({kRight, kRows[0]}, LTEXTUIIDX::T_LOGIN, CALL(OnLogin), kWide);
    m_lbLogin = CaptionOf(login_.get());
    m_lbFBLogin = CaptionOf(ButtonAt({kRight, kRows[1]}, LTEXTUIIDX::T_LOGIN_FB, CALL(OnFacebookLogin), kWide,
                                     {"BTN_BLUE", {28, Style::kIvory, "bold"}}));
    m_lbSignUp =
        CaptionOf(ButtonAt({kRight, kRows[2]}, LTEXTUIIDX::T_SIGNUP, CALL(OnSignUp), kWide, Style::kIvoryButton));
}

void cLoginInterface::OnCreate() {
    g_Instance = this;
    On<PageAnswer>(&cLoginInterface::OnPageAnswer);
    On<FriendListSent>(&cLoginInterface::OnFriendListSent);
    AtlasSet::WidgetSet();
}

Routine cLoginInterface::Begin() {
    co_await intro->Ended(intro->SetAnimation(0, "ani_1", false));
    intro->SetAnimation(0, "ani_2", true);
    StartFacebook();
    cGlobalInfos::SetFacebookLogin(false);
    ApplySound();
    cGlobalInfos::SetLogin(false);
    ChooseAutoLogin();
    cGlobalInfos::ChatLogClear();
    if (cGlobalInfos::IsPlatformAndroid() && cGlobalInfos::GetIMEINumber().empty()) {
        ShowCircle(true);
        JavaCallTest::GetIMEINumber({this, &cLoginInterface::ReturnDoneGetIMEI});
    } else {
        ReturnDoneGetIMEI(false, "");
    }
}

void cLoginInterface::ApplySound() {
    const bool on = Config::getInt(CONFIGIDX::SOUND_EFF) != 0;
    cSoundManager::g_Instance->SetMute(!on, 0);
    Button::soundVolume = on;
}

void cLoginInterface::ChooseAutoLogin() {
    if (cGlobalInfos::IsPlatformPC()) {
        constexpr size_t kFromLauncher = 3;
        _bAutoLogin = LaunchSettings::arguments > kFromLauncher;
        return;
    }
    const int before = Config::getInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE);
    _bAutoLogin = before == 0 && !Config::getString(CONFIGIDX::LOGIN_ID).empty() &&
                  !Config::getString(CONFIGIDX::LOGIN_PASS).empty();
    _bMobileAutoFBLoing = before == 1;
}

void cLoginInterface::ReturnDoneGetIMEI(bool bSuccess, const std::string& strResult) {
    ShowCircle(false);
    if (bSuccess) cGlobalInfos::SetIMEINumber(strResult);
    const auto& known = cGlobalInfos::GetPushDeviceID();
    // Only an Android phone can be asked for its push id.
    if (!known.empty() || !cGlobalInfos::IsPlatformAndroid() || Config::getInt(CONFIGIDX::OPTION_PUSH) != 1)
        return ReturnDoneGetPushDeviceID(false, known);
    ShowCircle(true);
    JavaCallTest::RegFcmToken(true, {this, &cLoginInterface::ReturnDoneGetPushDeviceID});
}

void cLoginInterface::ReturnDoneGetPushDeviceID(bool, const std::string& strResult) {
    ShowCircle(false);
    cGlobalInfos::SetPushDeviceID(strResult);
    auto& loading = *cLoginUIManager::GetInstance();
    const bool complete = cWWWManager::IsCompleteGetURL() && cWWWManager::IsCompleteGetGameInfos() &&
                          cWWWManager::IsCompleteCheckVersion();
    complete ? loading.EnableLoginButtonPad(true) : loading.StartLoading();
}

void cLoginInterface::OnFrame() {
    if (Input::Released(Key::kBack)) {
        if (cGlobalInfos::IsPlatformAndroid()) return OnQUIT();
        if (!PopupsTakeBackKey()) cScreenMgr::SetFullScreen(false);
        return;
    }
    if (Input::Pressed(Key::kTab)) FocusNext({m_inputId.get(), m_inputPW.get()});
    if (EnterPresses(*login_)) OnLogin();
}

void cLoginInterface::OnQUIT() {
    if (PopupsTakeBackKey()) return;
    PANEL_MessageBox::g_Instance->Show(true, MESSAGE_WINDOW_TYPE::CLOSE_YES_NO, {}, LTEXTUIIDX::M_WANT_QUIT, ReturnQuit,
                                       true);
}

void cLoginInterface::ReturnQuit(QA_ACK ack) {
    if (ack == QA_ACK::YES) Window::Quit();
}

void cLoginInterface::ReturnReTryConnect(QA_ACK ack) {
    if (ack != QA_ACK::OK) return OnQUIT();
    if (GameSocket::Connect(cGlobalInfos::GetServerIP(), cGlobalInfos::GetServerPort())) return;
    Later(0, CALL(AskToReconnect));  // a moment later, because the answered box is still open
}

void cLoginInterface::AskToReconnect() {
    ShowBox(MESSAGE_WINDOW_TYPE::OK, LTEXTUIIDX::M_WANT_RETRY, {this, &cLoginInterface::ReturnReTryConnect});
}

void cLoginInterface::ReturnTryStartWebServerSet(QA_ACK ack) {
    if (ack == QA_ACK::OK) cLoginUIManager::GetInstance()->StartLoading();
}

void cLoginInterface::ReturnStoploading(QA_ACK ack) {
    if (ack == QA_ACK::NO) PANEL_Loading::g_Instance->ResumeLoading();
    if (ack == QA_ACK::YES) PANEL_Loading::g_Instance->StopLoading();
}

void cLoginInterface::OnLogin() {
    if (CheckLogin(m_inputId->Value(), m_inputPW->Value())) SignIn(m_inputId->Value(), m_inputPW->Value());
}

void cLoginInterface::OnSignUp() { PANEL_SignUp::GetInstance()->Show(true); }
void cLoginInterface::OnFindPassword() { PANEL_FindPassword::GetInstance()->Show(true, 0); }
void cLoginInterface::OnSavedLogin() { PANEL_Login::GetInstance()->Show(true); }

bool cLoginInterface::CheckLogin(const std::string& strID, const std::string& strPW) {
    const auto hasSpace = [](const std::string& text) { return text.find(' ') != text.npos; };
    if (strID.empty() || strPW.empty())
        ShowInTicker(LTEXTUIIDX::M_LOGIN_ERROR_DEFAULT);
    else if (hasSpace(strID))
        ShowInTicker(LTEXTUIIDX::M_LOGIN_ERROR_ID);
    else if (hasSpace(strPW))
        ShowInTicker(LTEXTUIIDX::M_LOGIN_ERROR_PW);
    else
        return true;
    return false;
}

void cLoginInterface::SignIn(const std::string& strID, const std::string& strPW) {
    Config::setString(CONFIGIDX::LOGIN_ID, strID);
    // The password is not stored on a desktop, because others may use the same computer.
    if (!cGlobalInfos::IsPlatformPC()) Config::setString(CONFIGIDX::LOGIN_PASS, strPW);
    OnCallLogin(strID, strPW);
}

void cLoginInterface::OnCallLogin(const std::string& strID, const std::string& strPW) {
    g_Instance->awaitsFacebook_ = false;
    webLogin::Instance->Login(strID, strPW);
}

void cLoginInterface::CallFromWeb(const std::string& obj) {
    ShowCircle(false);
    cLoginUIManager::GetInstance()->EnableLoadingPad(false);
    const auto pieces = Pieces(obj);
    if (pieces.size() != 2 || pieces[0].empty() || pieces[1].empty())
        return ShowBox(MESSAGE_WINDOW_TYPE::OK, LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER);
    cGlobalInfos::SetLoginID(pieces[0]);
    cGlobalInfos::SetLoginPassword(pieces[1]);
    webConnectInfo::GetConnectInfo(pieces[0]);
}

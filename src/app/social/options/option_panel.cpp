/*
 * Builds the settings window with its three pages and keeps it in step with the configuration and
 * the server's values. A message from the server fills _info and opens the window, and
 * SetWindowState then copies _info and the local configuration into the toggles. The toggles for
 * messages and invitations write to Config at once, but the server hears of them through the
 * request that EnableWindow makes on closing. Toggles that a device lacks stay null, and
 * Choice::Set skips them.
 */
#include "app/social/options/option_panel.h"

#include "app/login/feedback.h"
#include "app/login/pads/password_popups.h"
#include "app/login/sign_out.h"
#include "app/social/options/help_pages.h"
#include "app/social/options/language.h"
#include "core/sound/sound_manager.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/language.h"
#include "net/session/session_requests.h"
#include "platform/device/java_call.h"
#include "platform/photos/avatar_downloader.h"

namespace {

using enum LTEXTUIIDX;

constexpr Vec2 kSize{900, 610};
constexpr float kTabsY = 187, kFirstRow = 108, kRow = 66, kLeft = -410, kAnswers = -40;
constexpr Vec2 kButton{220, 62};

bool IsOn(int setting) { return Config::getInt(setting) == 1; }

// The returned function holds its own copy of the setting's number, so it works after Keep has
// returned. The bool is stored as 1 or 0, which IsOn reads back.
std::function<void(bool)> Keep(int setting) {
    return [setting](bool on) { Config::setInt(setting, on); };
}

bool HasNotices() {
    return cGlobalInfos::IsPlatformMobile() || cGlobalInfos::IsPlatformPC() || cGlobalInfos::IsPlatformWeb();
}

// Whether the player can choose between the fixed layout and one that shows more on a large screen.
bool HasFixedScreen() {
    auto* screen = cScreenMgr::self.get();
    // One side over the limit is enough: a phone with 1280 by 800 gets the choice because 800 >
    // 720, one with 1280 by 720 does not.
    return cGlobalInfos::IsPlatformMobile() && screen && !screen->IsPad() &&
           (screen->rwidth > 1280 || screen->rheight > 720);
}

void SetSound(bool on) {
    Config::setInt(CONFIGIDX::SOUND_EFF, on);
    cSoundManager::g_Instance->SetMute(!on, 0);
    // Buttons have a volume of their own, which becomes 1 or 0 here.
    Button::soundVolume = on;
}

// Sets the downloader's flag together with the stored setting, because the toggle is later shown
// from the setting and must agree with what the downloader does.
void AllowPhotos(bool on) {
    cAvtDownloader::g_b3GPhotoDownload = on;
    Config::setInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM, on);
}

}  // namespace

void PANEL_Option::Build() {
    Window(kSize, T_OPTION);
    m_btnClose = CloseButton();
    tabs =
        Group({0, kTabsY})
            ->Add<Tabs>(Vec2{270, 72}, std::vector<Words>{OPTION_NOTICE, T_OPTION_GAME, T_OPTION_INFO}, "OnTabOption");
    std::vector<Ref<Object>> pages;
    // The order matters: Offer below and Show refer to the notices as page 0, and Show refers to
    // the game page as 1. Each page starts again with its first row at the top.
    for (const auto build : {&PANEL_Option::BuildNotices, &PANEL_Option::BuildGame, &PANEL_Option::BuildInfo}) {
        pages.push_back(Group({}));
        const auto in = In(pages.back().get());
        row_ = kFirstRow;
        (this->*build)();
    }
    tabs->SetPages(std::move(pages));
    tabs->Offer(0, HasNotices());
}

void PANEL_Option::BuildNotices() {
    // The dot sits 102 to the right of the button's centre (220 / 2 - 8) and 24 above it, so it
    // marks the upper right corner.
    const auto corner = [](const Button* way) { return way->object->LocalPosition() + Vec3{kButton.x / 2 - 8, 24}; };
    m_objNewNotice = Badge(corner(Way(OPTION_NOTICE, T_OPTION_NOTICE, CALL(OnNotice))));
    m_objNewOtherGame = Badge(corner(Way(T_OTHER_GAMES, T_PLAY, CALL(OnOtherGames))));
    message_ =
        Ask("OnToggleMessage", T_RECEIVE_MESSAGE, IsOn(CONFIGIDX::OPTION_MESSAGE), Keep(CONFIGIDX::OPTION_MESSAGE));
    invite_ = Ask("OnToggleInviteFriend", T_RECEIVE_INVITEFRIEND, IsOn(CONFIGIDX::OPTION_INVITE),
                  Keep(CONFIGIDX::OPTION_INVITE));
    // On other platforms push_ and photo_ keep their null toggles, which SetWindowState relies on
    // to tell that there is no such setting.
    if (!cGlobalInfos::IsPlatformMobile()) return;
    push_ = Ask("OnTogglePush", T_RECEIVE_PUSH, IsOn(CONFIGIDX::OPTION_PUSH), [this](bool on) { OnTogglePush(on); });
    photo_ = Ask("OnTogglePhoto", T_TITLE_3G_PHOTO_DOWNLOAD, IsOn(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM), AllowPhotos);
}

void PANEL_Option::BuildGame() {
    // The first answer stands for English, so any other language of the player shows as
    // Indonesian.
    language_ = Ask(
        "OnToggleLanguage", LANGUAGE, PlayerLanguage() == kEnglish,
        [](bool english) { ChooseLanguage(english ? kEnglish : kIndonesian); }, LANGUAGE_ENG, LANGUAGE_ID);
    sound_ = Ask("OnToggleSound", T_SOUND, IsOn(CONFIGIDX::SOUND_EFF), SetSound);
    // FULL_SCREEN holds 0 when full screen is on, so IsOn can't read it.
    if (!cGlobalInfos::IsPlatformMobile())
        fullScreen_ = Ask("OnToggleFullScreen", T_FULLSCREEN, Config::getInt(CONFIGIDX::FULL_SCREEN) == 0,
                          cScreenMgr::SetFullScreen);
    if (HasFixedScreen())
        fixed_ = Ask("OnToggleFixed", T_FIXEDSCREEN, IsOn(CONFIGIDX::FIXED_SCREEN),
                     [](bool on) { cScreenMgr::self->SetScreenFixed(on); });
}

void PANEL_Option::BuildInfo() {
    const float version = Row(T_VERSION);
    m_lbVersion = Text({kAnswers, version}, 300, {}, Style::Left(Style::kBody));
    m_objNewVersion = Text({kAnswers + 120, version}, 330, M_VERSION_ERR, Style::Left({22, Style::kWarning}));
    const Vec2 ask =
        Way(T_CUSTOMER_CENTER, OPTION_BTN_CS, {this, "OnCustomPage", HelpPages::AskUs})->object->LocalPosition();
    if (cGlobalInfos::IsPlatformMobile())
        IconAt(ask + Vec2{160, 0}, "ICON_MAIL", {this, "OnCustomMail2", HelpPages::WriteToUs}, {62, 65});
    Way(T_CUSTOMER_CENTER2, OPTION_BTN_FAN, {this, "OnCustomMail", HelpPages::Community});
    Way(OPTION_PRIVACY, OPTION_BTN_PRIVACY, {this, "OnPrivacy", HelpPages::Terms});
    Way(T_OPTION_QA, OPTION_BTN_PRIVACY, {this, "OnQandA", HelpPages::Questions});
    // Five rows have been added by now, so row_ is 108 - 5 * 66 = -222 and the two wide buttons
    // sit at -236.
    const float ways = row_ - 14;
    m_btnPassword = ButtonAt({-160, ways}, T_CHANGEPASSWORD, CALL(OnPassword), {300, 76}, Style::kIvoryButton);
    ButtonAt({160, ways}, T_LOGOUT, CALL(OnLogout), {300, 76}, Style::kRedButton);
}

// Returns the y of this row and moves row_ down for the next one: the first call on a page gives
// 108, the second 42.
float PANEL_Option::Row(Words caption) {
    Text({kLeft, row_}, 360, std::move(caption), Style::Left(Style::kCaption));
    return std::exchange(row_, row_ - kRow);
}

PANEL_Option::Choice PANEL_Option::Ask(const char* name, LTEXTUIIDX caption, bool now, std::function<void(bool)> choose,
                                       LTEXTUIIDX on, LTEXTUIIDX off) {
    Object* answers = Group({0, Row(caption)});
    const auto in = In(answers);
    const auto answer = [&](float x, LTEXTUIIDX words, bool first) {
        Toggle* toggle = ToggleAt(
            {x, 0}, words,
            [=](bool chosen) {
                // Only the toggle that becomes chosen acts, so `choose` gets true from the first
                // answer and false from the second, and nothing from the one that is switched off.
                if (chosen) choose(first);
            },
            1, first ? 118 : 190);
        toggle->object->name = name;
        return toggle;
    };
    const Choice made{answer(kAnswers + 24, on, true), answer(kAnswers + 208, off, false)};
    (now ? made.on : made.off)->SetValue(true, false);
    return made;
}

Button* PANEL_Option::Way(LTEXTUIIDX caption, LTEXTUIIDX button, Call onClick) {
    return ButtonAt({kAnswers + kButton.x / 2, Row(caption)}, button, std::move(onClick), kButton, Style::kGreenButton);
}

Sprite* PANEL_Option::Badge(Vec2 at) { return Image(at, "DOT"); }

void PANEL_Option::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_OPTION01>(&PANEL_Option::Show);
    On<R_00_REF_OPTION01>(&PANEL_Option::RefreshInfo);
    On<FullScreenChosen>(&PANEL_Option::ShowFullScreen);
}

void PANEL_Option::Show(const R_00_SHOW_OPTION01& options) {
    // Must be set before the window opens, because SetWindowState reads it as soon as the window
    // is enabled.
    _info = options;
    const auto& me = cGlobalInfos::GetMainMyInfo();
    // Players with a Facebook account get no button for the password. If the player's data are not
    // there, the button stays.
    m_btnPassword->object->SetActive(!me || me->nACCOUNTTYPE != static_cast<int>(ACCOUNTTYPE::FACEBOOK));
    tabs->Choose(HasNotices() ? 0 : 1);
    Open();
}

void PANEL_Option::RefreshInfo(const R_00_REF_OPTION01& options) {
    // No _info means that the window is closed, so a late refresh is dropped.
    if (!_info) return;
    // The market address is carried over from the message that opened the window; the other values
    // are replaced.
    _info = {options.nNEWNOTICE,     options.nNEWOTHERGAMES, options.nNEWVERSION, options.nRECEIVEMESSAGE,
             options.nRECEIVEINVITE, options.nRECEIVEPUSH,   _info->szMARKETURL};
    SetWindowState();
}

void PANEL_Option::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    // The exchange empties _info and tells whether there was one. So the request goes out once for
    // each opening, and closing a window that is already closed sends nothing.
    if (bIsEnable)
        SetWindowState();
    else if (std::exchange(_info, {}))
        SessionRequests::req_OptionChange();
}

// Needs _info. Messages, invitations and push are shown as the server sent them; photos, sound and
// the fixed layout come from this device's configuration.
void PANEL_Option::SetWindowState() {
    m_lbVersion->SetText(cGlobalInfos::_g_strVersion);
    language_.Set(PlayerLanguage() == kEnglish);
    message_.Set(_info->nRECEIVEMESSAGE == 1);
    invite_.Set(_info->nRECEIVEINVITE == 1);
    push_.Set(_info->nRECEIVEPUSH == 1);
    photo_.Set(IsOn(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM));
    sound_.Set(IsOn(CONFIGIDX::SOUND_EFF));
    fixed_.Set(IsOn(CONFIGIDX::FIXED_SCREEN));
    // If the device has no toggle for push messages, the server gets back the value that it has sent.
    if (!push_.on) Config::setInt(CONFIGIDX::OPTION_PUSH, _info->nRECEIVEPUSH == 1);
    m_objNewNotice->SetEnabled(_info->nNEWNOTICE > 0);
    m_objNewOtherGame->SetEnabled(_info->nNEWOTHERGAMES > 0);
    m_objNewVersion->SetEnabled(_info->nNEWVERSION > 0);
}

void PANEL_Option::OnTogglePush(bool on) {
    Config::setInt(CONFIGIDX::OPTION_PUSH, on);
    // Only switching on makes the player wait. ReturnSetPush hides the circle when the answer
    // comes, whether it is a success or not.
    if (on) ShowCircle(true);
    JavaCallTest::RegFcmToken(on, {this, &PANEL_Option::ReturnSetPush});
}

// After a failure the text is not the device's id.
void PANEL_Option::ReturnSetPush(bool bSuccess, const std::string& strResult) {
    ShowCircle(false);
    if (bSuccess) cGlobalInfos::SetPushDeviceID(strResult);
}

void PANEL_Option::OnNotice() { SessionRequests::_req_Notice(); }
void PANEL_Option::OnOtherGames() { SessionRequests::_req_OtherGames(); }
void PANEL_Option::OnPassword() { PANEL_ChangePassword::GetInstance()->Show(true, 0); }

void PANEL_Option::OnLogout() {
    PANEL_MessageBox::GetInstance()->Show(true, MESSAGE_WINDOW_TYPE::CLOSE_YES_NO, {}, M_WANT_LOGOUT,
                                          {this, &PANEL_Option::ReturnQuit}, true);
}

// Forgets the id and the password, otherwise the login scene could sign the same player in again.
void PANEL_Option::ReturnQuit(QA_ACK ack) {
    if (ack != QA_ACK::YES) return;
    Config::setString(CONFIGIDX::LOGIN_ID, "");
    Config::setString(CONFIGIDX::LOGIN_PASS, "");
    SignOut();
}

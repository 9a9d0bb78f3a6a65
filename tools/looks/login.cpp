/*
 * Registers pictures of the login screen, from its loading bars to the popups over it. There are
 * two ways in: Loading halts the screen early so that made-up progress can be filled in, while
 * Login lets it go on until the login button is there. With and FailedCaptcha build on Login, so
 * their popups are opened only after that wait.
 */
#include "app/login/login_interface.h"
#include "app/login/login_ui_manager.h"
#include "app/login/pads/captcha_popup.h"
#include "app/login/pads/login_popup.h"
#include "app/login/pads/password_popups.h"
#include "app/login/pads/sign_up_popup.h"
#include "engine/scene/world.h"
#include "tools/looks/looks.h"

namespace {

// Opens the login screen as it looks while it still loads.
cLoginUIManager& Loading(Driver& driver) {
    World::Load("Login");
    driver.Run(0.5);
    // The instances are fetched only after the scene has run for a moment. StopAll comes before
    // the callers set their values, so that what the screen was running doesn't go on beside them.
    auto& login = *cLoginInterface::GetInstance();
    login.StopAll();
    login.intro->SetAnimation(0, "ani_2", true);
    return *cLoginUIManager::GetInstance();
}

void Steps(Driver& driver) {
    auto& loading = Loading(driver);
    loading.EnableLoadingPad(true);
    loading.m_sprLoadingProgress->SetValue(0.6f);
}

void Download(Driver& driver) {
    // Sets both the bar and the tip. The label "45%" is written by hand and has to change with it.
    constexpr float kProgress = 0.45f;
    auto& loading = Loading(driver);
    loading.EnableAssetBundle(true);
    loading.m_sprAssetProgress->SetValue(kProgress);
    loading.m_lbAssetPercent->SetText("45%");
    loading.m_lbAssetDown->SetText(cLoginUIManager::TipFor(kProgress));
}

void Login(Driver& driver) {
    World::Load("Login");
    driver.Wait("OnLogin", 60);
}

std::function<void(Driver&)> With(std::function<void()> show) {
    return [show](Driver& driver) {
        Login(driver);
        driver.Run(1);
        show();
    };
}

void FailedCaptcha(Driver& driver) {
    Login(driver);
    PANEL_Capcha::GetInstance()->Show(true, _CAPCHA::LOGIN);
    driver.Run(1);
    // Nothing has been typed into the popup before this tap.
    driver.Tap("OnCapcha");
}

const Looks login{
    {"login_steps", Steps},
    {"login_download", Download},
    {"login", Login, 2, true},
    {"login_saved", With([] { PANEL_Login::GetInstance()->Show(true); }), 1, true},
    {"login_sign_up", With([] { PANEL_SignUp::GetInstance()->Show(true); })},
    {"login_captcha", With([] { PANEL_Capcha::GetInstance()->Show(true, _CAPCHA::LOGIN); })},
    {"login_captcha_failed", FailedCaptcha},
    {"login_find_password", With([] { PANEL_FindPassword::GetInstance()->Show(true, 0); })},
    {"login_change_password", With([] { PANEL_ChangePassword::GetInstance()->Show(true, 0); })},
};

}  // namespace

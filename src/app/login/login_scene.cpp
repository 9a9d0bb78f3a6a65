/*
 * Puts the sign-in screen together: one root object gets the loading manager, the login interface,
 * the web and Facebook sign-in objects, and the popups.
 */
#include "app/login/login_scene.h"

#include "app/login/facebook_login_pc.h"
#include "app/login/login_interface.h"
#include "app/login/login_ui_manager.h"
#include "app/login/pads/captcha_popup.h"
#include "app/login/pads/login_popup.h"
#include "app/login/pads/password_popups.h"
#include "app/login/pads/sign_up_popup.h"
#include "app/login/web/web_login.h"
#include "app/popup/common/common_popups.h"
#include "engine/device/window.h"

void BuildLoginScene() {
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    auto* loading = ADD(cLoginUIManager, root);
    auto* login = ADD(cLoginInterface, root);
    // The manager shows and hides this pad but doesn't build it. The link has to be set before its
    // OnCreate, which already uses the pad.
    loading->m_objLoginButtonPad = login->pad.get();
    ADD(webLogin, root);
    ADD(cFacebookLoginForPC, root);
    ADD(PANEL_Login, root);
    ADD(PANEL_SignUp, root);
    ADD(PANEL_Capcha, root);
    AddPasswordPopups(root);
    AddCommonPopups(root);
}

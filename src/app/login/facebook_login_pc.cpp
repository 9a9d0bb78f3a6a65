#include "app/login/facebook_login_pc.h"

#include "app/login/feedback.h"
#include "app/login/login_interface.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "engine/device/device.h"

void cFacebookLoginForPC::OnFacebookLogin() {
    if (running_) return;
    ShowCircle(true);
    running_ = Start(LogIn());
}

Routine cFacebookLoginForPC::LogIn() {
    const Http keyPage = CustomWWW::Make(cWWWManager::Get_UrlStatic(WEBURL::GET_FACEBOOK_PC_LOGIN_KEY));
    co_await keyPage.Finished();
    if (keyPage.Failed()) co_return GiveUp(LTEXTUIIDX::M_UNSTABLE_NETWORK);
    const auto key = WebValue(keyPage.Body());
    if (!key) co_return GiveUp(LTEXTUIIDX::M_UNSTABLE_NETWORK);
    Device::OpenAddress(WithQuery(
        cWWWManager::Get_UrlStatic(WEBURL::GET_FACEBOOK_PC_LOGIN_URL),
        {{"ccode", cGlobalInfos::GetClientStringCode()}, {"pckey", *key}, {"gcode", cGlobalInfos::GetGameCode()}}));

    constexpr int kChecks = 20;
    constexpr double kBetweenChecks = 3;
    for (int check = 0; check < kChecks && !key->empty(); ++check) {
        const Http page = CustomWWW::Make(WithQuery(cWWWManager::Get_UrlStatic(WEBURL::REQ_FACEBOOK_PC_CHECK_KEY),
                                                    {{"pckey", *key},
                                                     {"ccode", cGlobalInfos::GetClientStringCode()},
                                                     {"gversion", cGlobalInfos::GetVersion()},
                                                     {"gcode", cGlobalInfos::GetGameCode()},
                                                     {"accuniqid", Device::uniqueId}}));
        co_await page.Finished();
        const auto state = WebValue(page.Body(), 0), session = WebValue(page.Body(), 1);
        if (page.Failed() || !state || !session) co_return GiveUp(LTEXTUIIDX::M_UNSTABLE_NETWORK);
        if (*state == "Y") co_return cLoginInterface::GetInstance()->FacebookIdConnection(*session);
        if (*state == "E") co_return ShowCircle(false);
        co_await Seconds(kBetweenChecks);
    }
    GiveUp(LTEXTUIIDX::FB_CONNECT_WAIT);
}

void cFacebookLoginForPC::GiveUp(Words reason) { ShowBox(MESSAGE_WINDOW_TYPE::OK, std::move(reason)); }

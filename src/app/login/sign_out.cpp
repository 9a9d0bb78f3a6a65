#include "app/login/sign_out.h"

#include "app/login/feedback.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/store/config.h"
#include "net/session/socket_process.h"
#include "platform/device/java_call.h"
#include "platform/social/facebook.h"

void SignOut() {
    if (FB::IsLoggedIn()) FB::LogOut();
    JavaCallTest::JavaCookieReset();
    cSocketProcess::ResetConnection();
    cGlobalInfos::ClearInfos(true);
    ShowCircle(true);
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 0);
    cSceneManager::LoadLevel(cGlobalInfos::_g_strLoginSceneName, 0.3f);
}

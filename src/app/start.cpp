#include "app/start.h"

#include "app/login/login_scene.h"
#include "app/login/web_connect_info.h"
#include "app/popup/common_popups.h"
#include "core/launch_settings.h"
#include "core/managers.h"
#include "engine/window.h"
#include "engine/world.h"
#include "net/crypt_aes.h"

void StartApp(int argc, char** argv) {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    LaunchSettings::Start(arguments);
    CryptAES::initialize(LaunchSettings::cipherKey, LaunchSettings::cipherIv);
    Window::Open({});
    World::AddScene("Login", BuildLoginScene);
    webConnectInfo::ServeSockets();
    AddPopupManagers();
    AddCoreManagers();
}

/*
 * Brings the client up in a fixed order: settings, cipher, clips, window, scene builders, then the
 * objects that work behind the scenes.
 */
#include "app/start.h"

#include "app/lobby/lobby_scene.h"
#include "app/login/login_scene.h"
#include "app/login/web/web_connect_info.h"
#include "app/main_screen/main_scene.h"
#include "app/popup/common/common_popups.h"
#include "core/managers.h"
#include "core/store/launch_settings.h"
#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "games/scenes.h"
#include "games/table/room/recording.h"
#include "net/link/crypt_aes.h"
#include "net/session/socket_process.h"
#include "platform/services.h"
#include "ui/anim/clips.h"

void StartApp(int argc, char** argv) {
    // Skips the program's own name; `argc` must be at least 1.
    std::vector<std::string> arguments(argv + 1, argv + argc);
    LaunchSettings::Start(arguments);
    // Key and vector come from LaunchSettings, which therefore has to be started first.
    CryptAES::initialize(LaunchSettings::cipherKey, LaunchSettings::cipherIv);
    DefineClips();
    Window::Open({});
    World::AddScene("Login", BuildLoginScene);
    World::AddScene("Main", [] {
        BuildMainScene();
        AddMiniGames();
    });
    World::AddScene("Lobby", [] {
        BuildLobbyScene();
        AddMiniGames();
    });
    AddTableScenes();
    webConnectInfo::ServeSockets();
    AddPopupManagers();
    AddSession();
    AddServices();
    AddRecording();
    // Stays last, because its AssetBundleManager goes on to the login scene, which has to be
    // registered by then.
    AddCoreManagers();
}

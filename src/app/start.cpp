#include "app/start.h"

#include "app/lobby/lobby_scene.h"
#include "app/lobby/main/main_scene.h"
#include "app/login/login_scene.h"
#include "app/login/web_connect_info.h"
#include "app/popup/common_popups.h"
#include "core/launch_settings.h"
#include "core/managers.h"
#include "engine/window.h"
#include "engine/world.h"
#include "games/zivized/table_scene.h"
#include "net/crypt_aes.h"
#include "net/packet_queue.h"
#include "net/socket_process.h"
#include "ui/anim/clips.h"
#include "ui/anim/time_container.h"

void StartApp(int argc, char** argv) {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    LaunchSettings::Start(arguments);
    CryptAES::initialize(LaunchSettings::cipherKey, LaunchSettings::cipherIv);
    PacketQueue::endAllTimers = TimeContainer::AllClear;
    DefineClips();
    Window::Open({});
    World::AddScene("Login", BuildLoginScene);
    World::AddScene("Main", [] { BuildMainScene(); });
    World::AddScene("Lobby", BuildLobbyScene);
    World::AddScene("Game41", BuildZivizedScene);
    webConnectInfo::ServeSockets();
    AddPopupManagers();
    AddSession();
    AddCoreManagers();
}

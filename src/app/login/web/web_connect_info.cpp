#include "app/login/web/web_connect_info.h"

#include "app/login/feedback.h"
#include "app/popup/popup_events.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "core/web/www_manager.h"
#include "engine/scene/world.h"
#include "net/link/socket_hooks.h"
#include "net/link/sockets.h"
#include "net/session/socket_process.h"

void webConnectInfo::ServeSockets() {
    SocketHooks::fetchAddress = [] { GetConnectInfo(cGlobalInfos::GetLoginID()); };
    SocketHooks::isFetchingAddress = [] { return _bIsProcess; };
}

void webConnectInfo::GetConnectInfo(const std::string& strID) {
    _bIsProcess = true;
    const auto page = WithQuery(cWWWManager::Get_UrlStatic(WEBURL::REQ_CONNECT_INFO),
                                {{"userid", strID},
                                 {"ccode", cGlobalInfos::GetClientStringCode()},
                                 {"platform", cGlobalInfos::GetPlatformString()},
                                 {"version", cGlobalInfos::GetVersion()},
                                 {"partnerid", cGlobalInfos::GetPartnerID()},
                                 {"gcode", cGlobalInfos::GetGameCode()}});
    // The web manager runs the request, because the scene may change before the answer comes.
    cWWWManager::GetInstance()->Start(cWWWManager::StartDownloadURL(page, {}, ReturnResult));
    ShowCircle(true);
}

void webConnectInfo::ReturnResult(bool bSuccess, const std::string& strResult) {
    _bIsProcess = false;
    if (bSuccess) return ProcessConnectInfo_json(strResult);
    ShowCircle(false);
    if (World::CurrentScene() == cGlobalInfos::GetLobbySceneName()) AskToTryAgain(ReturnReTry);
}

void webConnectInfo::ProcessConnectInfo_json(const std::string& strResult) {
    Connect(WebValue(strResult).value_or(""));
}

void webConnectInfo::ProcessConnectInfo(const std::string& strResult) {
    Connect(BodyOf(strResult).value_or(""), "( 1002 )");
}

void webConnectInfo::Connect(const std::string& answer, const std::string& note) {
    using enum MESSAGE_WINDOW_TYPE;
    auto values = Pieces(answer);
    std::erase(values, "");
    values.resize(3);
    _strState = values[0];
    _strServerIP = values[1];
    _strServerPort = values[2];
    constexpr int kHighestPort = 65535;
    const int port = NumberFrom(_strServerPort).value_or(0);
    if (_strState == "1003" && !_strServerPort.empty())
        AskAboutConnection(OK, LTEXTUIIDX::M_RETRY_JOIN_SERVER, ReturnReTry);
    else if (_strState == "1002" || port < 1 || port > kHighestPort)
        AskAboutConnection(OK, TextOf(LTEXTUIIDX::M_CHECKING_SERVER) + note, ReturnServerCheck);
    else if (!GameSocket::Connect(_strServerIP, port))
        AskAboutConnection(OK, LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER, ReturnReTry);
    else  // the loading circle stays, because the main server still has to let the player in
        cSocketProcess::AwaitGreeting();
}

void webConnectInfo::ReturnServerCheck(QA_ACK) { LoadLogin(0.3f); }

void webConnectInfo::ReturnReTry(QA_ACK ack) {
    if (ack == QA_ACK::YES || ack == QA_ACK::OK) GetConnectInfo(cGlobalInfos::GetLoginID());
    if (ack == QA_ACK::NO) LoadLogin(1);
}

void webConnectInfo::LoadLogin(float fadeSeconds) {
    ShowCircle(true);
    if (cSceneManager::LoadLevel(cGlobalInfos::GetLoginSceneName(), fadeSeconds)) return;
    // The login scene is already shown.
    ShowCircle(false);
    Announce(LoginButtonsWanted{});
}

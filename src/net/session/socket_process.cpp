#include "net/session/socket_process.h"

#include <limits>

#include "core/assets/bundle_holder.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "net/link/socket_hooks.h"
#include "net/link/sockets.h"
#include "net/session/game_socket_process.h"
#include "net/session/session_events.h"
#include "net/session/session_handlers.h"

namespace {

constexpr int kPacketsPerFrame = 10, kChecksUntilLost = 3;
constexpr float kSecondsBetweenPings = 4;

std::string DeviceInfo() {
    if (cGlobalInfos::IsPlatformAndroid()) return "FCMPUSH";
    return "[" + Device::kind + "][" + Device::name + "]" + Device::model;
}

}  // namespace

void AddSession() {
    Object* session = Object::Make("session");
    session->Add<cSocketProcess>();
    session->Add<cGameSocketProcess>();
}

void cSocketProcess::OnCreate() {
    if (_g_Instance) return object->Destroy();
    _g_Instance = this;
    object->KeepAcrossScenes();
    InitializeDelegate();
    _bProcessBlock = true;
    SocketHooks::onMainEnd = [] { _bProcessPing = false; };
    On<AssetAtHand>(&cSocketProcess::OnAssetAtHand);
}

void cSocketProcess::OnAssetAtHand(const AssetAtHand& asset) { req_CompleteCheckAsset(asset.strGameCode); }

void cSocketProcess::InitializeDelegate() {
    _dicFunc.clear();
    AddSessionHandlers();
    AddLobbyHandlers();
    AddSocialHandlers();
    AddRewardHandlers();
}

void cSocketProcess::OnSceneLoaded(const std::string&) {
    _bProcessPing = GameSocket::isActive;
    _fDisPingReqCheck = 0;
    _bProcessBlock = false;
}

void cSocketProcess::OnFrame() {
    if (!GameSocket::isActive) _bProcessPing = false;
    if (_bProcessPing) PingProcess();
    DisPingProcess();
    SocketProcess();
}

void cSocketProcess::SocketProcess() {
    for (int i = 0; i < kPacketsPerFrame; ++i) {
        if (!cSceneManager::loadDone || _bProcessBlock || !GameSocket::isActive) return;
        if (!GameSocket::GetPacket(GameSocket::m_iData, GameSocket::m_bytebuffer)) return;
        _fPingReqCheck = 0;
        if (!Handle(GameSocket::m_iData[0], GameSocket::m_bytebuffer)) return;
    }
}

bool cSocketProcess::Handle(int id, ByteBuffer& body) const {
    const auto handler = _dicFunc.find(id);
    return handler == _dicFunc.end() || Guarded(handler->second.name, [&] { handler->second.run(body); });
}

void cSocketProcess::AwaitGreeting() {
    ResetPingTime();
    _fSendPingTime = -std::numeric_limits<float>::infinity();  // until the greeting resets it
    _bProcessPing = true;
}

void cSocketProcess::PingProcess() {
    for (float* clock : {&_fPingTickCount, &_fPingReqCheck, &_fSendPingTime}) *clock += Clock::Step();
    if (_fPingTickCount < 1) return;
    _fPingTickCount = 0;
    if (_fSendPingTime > kSecondsBetweenPings) {
        _fSendPingTime = 0;
        req_Ping();
    }
    if (_fPingReqCheck <= cGlobalInfos::_g_fPingTime) return;
    GameSocket::End();
    Announce(ConnectionLost{});
    Announce(SessionEnded{});
}

// Notices a closed connection; PingProcess notices a silent one.
void cSocketProcess::DisPingProcess() {
    _fDisPingProcess += Clock::Step();
    if (_fDisPingProcess < 1) return;
    _fDisPingProcess = 0;
    // A player who is entering a room needs no connection to the main server.
    if (SocketHooks::isFetchingAddress() || cGameSocketProcess::IsEntering()) return;
    if (GameSocket::isActive && !GameSocket::GetDisconnect()) return;
    GameSocket::End();
    if (++_fDisPingReqCheck <= kChecksUntilLost) return;
    _fDisPingReqCheck = 0;
    const int scene = cGlobalInfos::GetSceneCode();
    if (scene == static_cast<int>(SCENECODE::MAIN) || scene == static_cast<int>(SCENECODE::LOBBY))
        Announce(ConnectionLost{});
}

void cSocketProcess::req_InfoLogin(const std::string& szID, const std::string& szPwd) {
    S_00_REQ_LOGIN01 login{.szID = szID,
                           .szSID = szPwd,
                           .nCLIENTCODE = cGlobalInfos::_g_eClientCode,
                           .nPLATFORMCODE = cGlobalInfos::_g_ePlatformCode,
                           .nLANGCODE = Config::getInt(CONFIGIDX::LANGUAGE),
                           .szVERSION = cGlobalInfos::_g_strVersion,
                           .szPARTNERID = cGlobalInfos::_g_strPartnerID,
                           .szIMEICODE = cGlobalInfos::_g_strIMEINumber,
                           .szDEVICEINFO = DeviceInfo(),
                           .nNETWORKTYPE = Device::reach == Reach::kLocal,
                           .nCURSCENECODE = cGlobalInfos::GetSceneCode(),
                           .szGAMECODE = cGlobalInfos::_g_strGameCode,
                           .nFORCELOGIN = _nReconnect,
                           .szDEVICEID = Device::uniqueId};
    if (Config::getInt(CONFIGIDX::OPTION_PUSH) == 1) login.szPUSHDEVICEID = cGlobalInfos::_g_strPushDeviceId;
    Announce(LoadingShown{true});
    // A login request that still waits could sign the player in twice.
    GameSocket::ClearDelayPacket(static_cast<int>(S_00_REQ_LOGIN01::id));
    if (GameSocket::isActive && _nReconnect == 1) GameSocket::ClearDelayPacket();
    login.send();
    if (GameSocket::isActive) _nReconnect = 0;
    _bProcessPing = true;
}

void cSocketProcess::ResetConnection() {
    if (GameSocket::isActive) GameSocket::End();
    Announce(SessionEnded{});
}

bool cSocketProcess::isReadyConnection() { return GameSocket::isActive; }

bool cSocketProcess::ReadyConnection() {
    return isReadyConnection() || GameSocket::Connect(cGlobalInfos::_g_strServerIP, cGlobalInfos::_g_nServerPort);
}

void cSocketProcess::OnQuit() {
    GameSocket::ClearResource();
    SubGameSocket::ClearResource();
}

namespace {

// Holds back further messages while a scene is loading.
void MoveScene(const R_00_SHOW_SCENE01& move) {
    cSocketProcess::_bProcessBlock = true;
    if (World::CurrentScene() == cGlobalInfos::_g_strLoginSceneName &&
        move.szNEXTSCENE == cGlobalInfos::_g_strMainSceneName)
        DropOwnPhoto();
    Announce(LoadingShown{true});
    const bool tutorial = move.szNEXTSCENE == cGlobalInfos::_g_strTutorialSceneName;
    if (cSceneManager::LoadLevel(tutorial ? "Tutorial_" + cGlobalInfos::_g_strGameCode : move.szNEXTSCENE, 0.3f))
        return;
    cSocketProcess::_bProcessBlock = false;
    Announce(LoadingShown{false});
}

void EnterGameChannel(const R_00_RECON_GAMECHANNEL01& channel) {
    if (SubGameSocket::isActive) return;
    cGlobalInfos::_g_strGameCode = channel.szGAMECODE;
    if (!SubGameSocket::Connect(channel.szIP, channel.nPORT)) return Announce(LoadingShown{false});
    cGlobalInfos::SetGameChannelInfo(channel);
    cGameSocketProcess::AwaitRoom();
}

void OpenFirstPage(const R_00_SHOW_WEBURL01& pages) {
    if (!pages.lOPENURLLIST.empty())
        Announce(PageWanted{cGlobalInfos::AddressWithSession(pages.lOPENURLLIST.front().szURL)});
}

}  // namespace

void cSocketProcess::AddSessionHandlers() {
    ROW(R_00_CONNECTED, _rec_Connected, [this](auto&) {
        req_InfoLogin(cGlobalInfos::_g_strLoginID, cGlobalInfos::_g_strLoginPassword);
        ResetPingTime();
    });
    ROW(R_00_SUCC_LOGIN01, _rec_SuccessLogin, [](auto&) {
        cGlobalInfos::_g_bLogin = _bProcessPing = true;
        GameSocket::SendDelayPacket();
    });
    ROW(R_00_REF_PING01, _rec_Ping);
    ROW(R_00_OFF_LOADINGCIRCLE01, _rec_LoadingOff, [](auto&) {
        if (!cGameSocketProcess::IsEntering()) Announce(LoadingShown{false});
    });
    ROW(R_00_SHOW_ALREADYCONNECTED01, _rec_AlreadyConnected, [](auto&) { ResetConnection(); });
    ROW(R_00_SHOW_SCENE01, _rec_MoveScene, MoveScene);
    ROW(R_00_SHOW_NOTICEMSG01, _rec_NoticeMessage, [](auto& notice) {
        if (notice.nDISCONNECT != 1) return;
        ResetConnection();
        cGameSocketProcess::ResetConnection();
        Announce(LoadingShown{false});  // because no answer will hide the circle
    });
    ROW(R_00_SHOW_RECONNECTGAME01, _rec_ReconnectGame, [](auto&) { _req_GameReconnect(1); });
    OWN(R_00_RECON_GAMECHANNEL01, _rec_GameChannel, EnterGameChannel);
    ROW(R_00_DATA_TIMEOUT, _rec_DataTimeOut, [](auto& limits) {
        cGlobalInfos::_g_fPingTime = limits.nWAITPING / 1000.f;
        cGlobalInfos::_g_fLoadingTime = limits.nLOADING / 1000.f;
        cGlobalInfos::_g_fInappAuthTime = limits.nINAPPAUTH / 1000.f;
        cGlobalInfos::_g_fDisPingTime = limits.nDISPINGTIME / 1000.f;
    });
    ROW(R_00_REF_AUTHINFO01, _rec_AuthInfo, [](auto& info) {
        cGlobalInfos::_g_strLoginID = info.szID;
        cGlobalInfos::_g_strLoginPassword = info.szSID;
    });
    ROW(R_00_SHOW_WEBURL01, _rec_WebView, OpenFirstPage);
    ROW(R_00_REF_CHANGELANG, _rec_ChangeLanguage, [](auto& change) {
        const int shown = PlayerLanguage();
        Config::setInt(CONFIGIDX::LANGUAGE, change.nLANGCODE);
        Config::setInt(CONFIGIDX::SOUND_AREA, change.nLANGCODE);
        if (PlayerLanguage() != shown) LTEXTUI::Reset();
    });
    ROW(R_00_SHOW_TUTORIALPOP01, _rec_ShowTutorialPopup);
    ROW(R_00_SHOW_INCOMIUI, _rec_ShowUIAni);
    ROW(R_00_DATA_MAIUIDEINFO01, _rec_MainGuide);
    ROW(R_00_EVENTWEBVIEWBTN01, _rec_EventButton);
    ROW(R_00_EVENTWEBVIEW01, _rec_EventWeb, [](auto& page) { Announce(PageWanted{page.szLINK_URL}); });
}

/*
 * Leads from an open room connection to the table's scene. While _bProcessBlock is off, each frame
 * takes packets from SubGameSocket and finds their handler by id in _dicFunc: the greeting makes
 * AskToEnter send the player's details, and the entry message makes Enter load the scene. The
 * steps before the entry call AwaitRoom, which restarts the silence that OnFrame measures. Once
 * Enter sets _bProcessBlock, the queue is left to the table.
 */
#include "net/session/game_socket_process.h"

#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "engine/scene/world.h"
#include "net/link/sockets.h"
#include "net/session/room_visitor.h"
#include "net/session/session_requests.h"
#include "net/session/session_sending.h"
#include "protocol/room/session.h"

namespace {

constexpr int kPacketsPerFrame = 10;

// Both Zivized servers share one scene.
template <int Server>
std::string SceneOf() {
    // The other servers take the name from the stored game code, so "37" gives "Game37" on
    // whichever of them.
    return Server == 40 || Server == 41 ? "Game41" : "Game" + cGlobalInfos::_g_strGameCode;
}

R_00_RECON_GAMECHANNEL01 Channel() { return cGlobalInfos::GetGameChannelInfo().value_or(R_00_RECON_GAMECHANNEL01{}); }

}  // namespace

void SessionRequests::req_ConnectGame() { Ask(RoomVisitor<36>(Channel())); }

void cGameSocketProcess::OnCreate() {
    // A second copy removes itself before it registers anything, so the first stays the only
    // instance.
    if (_g_Instance) return object->Destroy();
    _g_Instance = this;
    object->KeepAcrossScenes();
    ForEachServer([this]<int Server>() { AddServer<Server>(); });
    _bProcessBlock = true;
}

bool cGameSocketProcess::ReadyConnection() {
    return isReadyConnection() || SubGameSocket::Connect(cGlobalInfos::_g_strServerIP, cGlobalInfos::_g_nServerPort);
}

bool cGameSocketProcess::isReadyConnection() { return SubGameSocket::isActive; }

void cGameSocketProcess::AwaitRoom() {
    _fSilence = 0;
    _bProcessBlock = false;
    Announce(LoadingShown{false});  // so that the circle's time limit begins anew
    Announce(LoadingShown{true});
}

bool cGameSocketProcess::IsEntering() { return !_bProcessBlock && SubGameSocket::isActive; }

// While a connection is open, the main server can't send the player to another table, so one that leads nowhere must
// not stay.
void cGameSocketProcess::OnFrame() {
    if (!IsEntering()) return;
    SocketProcess();
    _fSilence += Clock::Step();
    // The wait ends with the loading circle, which stays for good if its limit is 0.
    const float circle = cGlobalInfos::GetLoadingTime(), limit = circle > 0 ? circle : cGlobalInfos::GetPingTime();
    // SocketProcess may have changed both flags. After an entry nothing is left to do; if a
    // handler ended the connection, execution goes on, so that the circle disappears.
    if (_bProcessBlock || (SubGameSocket::isActive && _fSilence <= limit)) return;
    ResetConnection();
    Announce(LoadingShown{false});
}

// Packets after the entry into the room stay queued for the table.
void cGameSocketProcess::SocketProcess() {
    for (int i = 0; i < kPacketsPerFrame; ++i) {
        // Checked before each packet, because the handler of the last one may have entered the
        // room or ended the connection.
        if (!cSceneManager::loadDone || _bProcessBlock || !SubGameSocket::isActive) return;
        if (!SubGameSocket::GetPacket(SubGameSocket::m_iData, SubGameSocket::m_bytebuffer)) return;
        // A packet without a handler is already out of the queue and is dropped.
        if (const auto handler = _dicFunc.find(SubGameSocket::m_iData[0]); handler != _dicFunc.end())
            Guarded("room entry", [&] { handler->second(SubGameSocket::m_bytebuffer); });
    }
}

void cGameSocketProcess::ResetConnection() {
    if (SubGameSocket::isActive) SubGameSocket::End();
}

template <int Server>
void cGameSocketProcess::AddServer() {
    _dicFunc[R_CONNECTED<Server>::id] = [this](ByteBuffer&) { AskToEnter<Server>(); };
    _dicFunc[R_CONNECT_OK<Server>::id] = [](ByteBuffer&) { AwaitRoom(); };
    _dicFunc[R_INTOROOMOK<Server>::id] = [this](ByteBuffer& body) { Enter<Server>(body); };
    _dicFunc[R_CONNECT_ERROR<Server>::id] = [](ByteBuffer& body) {
        const auto error = Parse<R_CONNECT_ERROR<Server>>(body);
        ResetConnection();
        Announce(RoomRefused{error.nTYPE, error.szERRMSG});
    };
}

template <int Server>
void cGameSocketProcess::AskToEnter() {
    const auto channel = Channel();
    auto info = RoomVisitor<Server>(channel);
    info.nUSER_OPT = channel.nUS_OPTIONIDX.value;
    info.nUSER_PLAYCNT = channel.nUS_PLAYERCNT.value;
    info.stUSER_ANTE.nHI = channel.nUS_ANTE_H;
    info.stUSER_ANTE.nLO = channel.nUS_ANTE_L;
    // Comes before sending, so that the wait for the answer starts at zero.
    AwaitRoom();
    Tell(info);
}

template <int Server>
void cGameSocketProcess::Enter(ByteBuffer& body) {
    auto room = Parse<R_INTOROOMOK<Server>>(body);
    const std::string scene = SceneOf<Server>();
    // Tested before GameSocket ends, so that a room without a scene costs only the room
    // connection.
    if (!World::Knows(scene)) {
        EngineLog::Line("there is no scene '{}' for the room", scene);
        return ResetConnection();
    }
    GameSocket::End();
    _bProcessBlock = true;
    // Has to read the current scene before LoadLevel replaces it.
    if (Server == 36) cGlobalInfos::_g_strBeforeScene = World::CurrentScene();
    cGlobalInfos::SetIntoRoomInfo(std::move(room));
    Announce(LoadingShown{true});
    cSceneManager::LoadLevel(scene, 0.3f);
}

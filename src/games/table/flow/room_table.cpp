#include "games/table/flow/room_table.h"

#include "app/popup/common/ticker.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "engine/widgets/button.h"
#include "games/table/hud/gives_way.h"
#include "games/table/room/packet_time.h"
#include "net/link/sockets.h"
#include "net/record/packet_tracker.h"
#include "net/session/session_events.h"
#include "protocol/room/ids.h"
#include "ui/anim/time_container.h"

namespace {

constexpr const char* kLobby = "Lobby";

// Whether the player can go to this scene without a room's connection: any known scene except a table.
bool IsWayOut(const std::string& scene) { return World::Knows(scene) && !scene.starts_with("Game"); }

}  // namespace

RoomTable::RoomTable(std::vector<EGAMELIST> games, Pace pace) : games_(std::move(games)), pace_(pace) {}

void RoomTable::OnCreate() {
    m_evtFuncDic[static_cast<int>(R_99_CR_EXE_SENDMESSAGE_TEXT01::id)] = [this](ByteBuffer& body) {
        _rec_SendMsg(Parse<R_99_CR_EXE_SENDMESSAGE_TEXT01>(body));
    };
    for (const EGAMELIST game : games_)
        PacketTracker::tables[game] = {[this] {
                                           bBlockSocketFromOutside = true, pingReqCheck = 0;
                                           return !_bBlockSocket;
                                       },
                                       [this](int id) { Take(id); }};
}

void RoomTable::OnStart() {
    Object* scene = object->Parent() ? object->Parent() : object;
    for (auto* button : scene->AllBelow<Button>()) button->object->Add<GivesWay>();
}

// If another room of the same game follows, it takes over the connection and the tournament mode.
void RoomTable::OnDestroy() {
    for (const EGAMELIST game : games_) PacketTracker::tables.erase(game);
    roomFollows_ = opensNextRoom_;
    if (roomFollows_) return;
    SubGameSocket::End();
    GameSocket::End();  // a late answer may have opened it, and the lobby has to sign in anew
    cGlobalInfos::SetDeathMatchGame(false);
}

void RoomTable::OnFrame() {
    if (bBlockSocketFromOutside) return;
    // Only now does the clock include the time that the app was away.
    if (std::exchange(returned_, false) && Clock::Real() > std::exchange(focusTime, kNever)) Lose();
    if ((SubGameSocket::m_bdisMessage || SubGameSocket::m_bfaileMsg) && !leaving_) ShowDisconnected();
    Socket_Process();
    PingProcess();
    Tick();
}

void RoomTable::Socket_Process() {
    resting_ -= Clock::Step();
    if (resting_ > 0) return;
    for (int i = 0; i < pace_.packets && !_bBlockSocket; ++i) {
        if (!SubGameSocket::GetPacket(SubGameSocket::m_iData, SubGameSocket::m_bytebuffer)) return;
        resting_ = pace_.rest;
        PacketTime::came = SubGameSocket::cameLast;
        Take(SubGameSocket::m_iData[0]);
        PacketTime::came.reset();
    }
}

// An unknown or broken packet is logged and skipped.
void RoomTable::Take(int id) {
    const auto handler = m_evtFuncDic.find(id);
    if (handler == m_evtFuncDic.end()) return EngineLog::Line("unknown packet {} {}", id, RoomMessageName(id));
    Guarded("packet", [&] { handler->second(SubGameSocket::m_bytebuffer); });
}

// Only the answer to a ping counts as a sign of life, because a server may go on sending although it receives nothing
// any more.
void RoomTable::PingProcess() {
    pingTickCount += Clock::Step();
    pingReqCheck += Clock::Step();
    if (pingTickCount < kPingEvery) return;
    pingTickCount = 0;
    pingReqCheck > kLongestSilence ? Lose() : req_Ping();
}

void RoomTable::Lose() {
    SubGameSocket::End();
    if (!leaving_) ShowDisconnected();
}

void RoomTable::EndStay() {
    StandUp();
    _bBlockSocket = true;
    SubGameSocket::End();
}

void RoomTable::Dismiss(const std::string& why) {
    constexpr int kGoes = 1;
    leaving_ = true;  // so that the message about the lost connection doesn't cover the reason
    RoomTable::EndStay();
    why.empty() ? ShowDisconnected() : ShowBox("", why, kGoes, kLobby);
}

void RoomTable::OnPause(bool paused) {
    if (paused) focusTime = Clock::Real() + kLongestSilence;
}

void RoomTable::OnFocus(bool focused) {
    if (FocusEndsShows()) TimeContainer::AllClear();
    returned_ = focused;
}

void RoomTable::DisConnectGotoLobby() {
    _bBlockSocket = leaving_ = true;
    SubGameSocket::End();
    cSceneManager::LoadLevel(kLobby, 1);
}

void RoomTable::OpenNextRoom() {
    GameSocket::End();
    _bBlockSocket = opensNextRoom_ = true;
    cSceneManager::Instance()->mLoadLevel(World::CurrentScene(), 0.3f);
}

void RoomTable::MsgViewer(int pTtpe, const std::string& msg, const std::string& title, int time, int ScrollKind) {
    if (pTtpe != 1 && pTtpe != 3) return ShowBox(title, msg, 0, "");
    if (ScrollKind == 0 || ScrollKind == 1 || ScrollKind == 10 || ScrollKind == 11)
        PANEL_GameScrollMessage::g_Instance->ShowMessage(msg, time ? static_cast<float>(time) : 2, 0, 0, false, "",
                                                         ScrollKind);
}

void RoomTable::_rec_SendMsg(const R_99_CR_EXE_SENDMESSAGE_TEXT01& text) {
    constexpr int kBox = 0, kLine = 1, kJackpot = 2;
    Announce(LoadingShown{false});
    const auto seconds = static_cast<float>(text.nCLOSESEC);
    auto* ticker = PANEL_GameScrollMessage::g_Instance.get();
    if (text.nMESSAGEFORM == kLine) ticker->ShowMessage(text.szMESSAGE, seconds);
    if (text.nMESSAGEFORM == kJackpot)
        ticker->ShowMessage(text.szJACKPOT_MESSAGE, seconds, 0, 0, false, text.szJACKPOT_PHOTO, kJackpot);
    if (text.nDISCONNECT == 1) EndStay();
    if (text.nMESSAGEFORM == kBox)
        ShowBox(text.szTITLE, text.szMESSAGE, text.nOKBTNACTION,
                IsWayOut(text.szNEXTSCENE) ? text.szNEXTSCENE : kLobby);
}

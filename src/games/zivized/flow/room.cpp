#include <algorithm>

#include "core/text/global_functions.h"
#include "games/zivized/flow/game_main.h"
#include "games/zivized/layers.h"
#include "games/zivized/ui/hud.h"

// The table in its room: how it is set up, what it takes from the server, and its clock.

namespace {

constexpr float kTickEvery = 0.1f;

std::string GetRoomAnti(int64_t money) {
    return money < 100 ? std::to_string(money) + "S"
                       : "[FFC937]" + cGlobalFunctions::GetSeptString(money / 100) + "G[-]";
}

// The rule of the room; one with missions stands out.
std::string GetInfoText() {
    constexpr int kBeforeRules = static_cast<int>(LTEXTTIENLENIDX::T_OPTION_DEFALUT) - 1;
    const std::string rule = LTEXTTIENLEN::get(kBeforeRules + Table().nRuleCardOption);
    const bool missions = rule.find("Misi") != rule.npos || rule.find("Mission") != rule.npos;
    return (missions ? "[00FFF4]" : "[FFE63C]") + rule;
}

}  // namespace

GameMain_01::GameMain_01() : RoomTable({EGAMELIST::GAME40_TIENLEN11, EGAMELIST::GAME41_TIENLEN}) {}

void GameMain_01::Build() {
    Instance = this;
    play_ = object->Add<PlayFlow_01>(m_evtFuncDic);
    end_ = object->Add<HandEnd_01>(m_evtFuncDic);
    jackpot_ = object->Add<JackpotFlow_01>(m_evtFuncDic);
    AddHandlers();
    BuildCloth();
    On<LobbyWanted>(&GameMain_01::DisConnectGotoLobby);
    On<NewHand>(&GameMain_01::_game_clear);
}

void GameMain_01::BuildCloth() {
    const auto in = In(Layer({}, TableLayer::kCloth)->object);
    const bool duel = Table().CheckDuel;
    BG = Photo({}, {1600, 1200}, duel ? "Textures/TABLE_40" : "Textures/TABLE_41");
    spr_title = Image({-516, 328}, duel ? "TITLEGAME_ZivizedSolo" : "TITLEGAME_Zivized", {224, 43}, "Zivized");
    lbRoomInfos = Text({-500, 287}, 260, {}, Style::kLight);
}

void GameMain_01::OnStart() {
    for (const int side : {1, 3}) Player_01::players[side]->object->SetActive(!Table().CheckDuel);
    IntoRoomInfoSet();
    UIManager_01::Instance->ShowNo2Down(false);
    SendToTable<S_GAMESYNC>([](auto&) {});
}

void GameMain_01::IntoRoomInfoSet() {
    IsFourSeatTable() ? TakeRoom(cGlobalInfos::_g_pacIntoRoomOK_41) : TakeRoom(cGlobalInfos::_g_pacIntoRoomOK_40);
}

template <int Server>
void GameMain_01::TakeRoom(const std::optional<R_INTOROOMOK<Server>>& room) {
    if (!room) return;
    CardTable& table = Table();
    table.nMaxPeople = room->nMAXUSER;
    table.nMySerial = room->nSERIAL;
    table.nRuleCardOption = room->nRULE1;
    table.stAnte = room->stANTE;
    InEveryLanguage([this] { lbRoomInfos->SetText(GetRoomAnti(Table().stAnte) + "   " + GetInfoText()); });
}

Player_01* GameMain_01::SeatOf(int serial) const {
    const CardTable& table = Table();
    if (serial < 0 || serial == kNoSeat) return nullptr;
    if (table.CheckDuel) return Player_01::players[serial == table.nMySerial ? 0 : 2].get();
    const int seats = std::min(table.nMaxPeople, PositionManager_01::kSeats);
    if (serial >= seats || table.nMySerial >= seats) return nullptr;
    return Player_01::players[(serial + seats - table.nMySerial) % seats].get();
}

void GameMain_01::req_Ping() {
    SendToTable<S_PING>([](auto&) {});
}

void GameMain_01::Tick() {
    CardTable& table = Table();
    table.fSysTime += Clock::Step();
    if (_fProcessDelay >= table.fSysTime) return;
    _fProcessDelay = table.fSysTime + kTickEvery;
    for (const auto& player : Player_01::players) player->Process();
}

void GameMain_01::ShowDisconnected() { UIManager_01::Instance->DisconnectMsgOnoff(true); }

void GameMain_01::ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) {
    UIManager_01::Instance->PublicMsgOnoff(true, title, msg, okAction, scene);
}

void GameMain_01::AddHandlers() {
    const auto hear = [this](auto take) { Hear(m_evtFuncDic, this, take); };
    hear(&GameMain_01::_rec_ChairState);
    hear(&GameMain_01::_rec_ChairMod);
    hear(&GameMain_01::_rec_Exit);
    hear(&GameMain_01::_rec_ExitBooking);
    hear(&GameMain_01::_rec_OtherPlayerOut);
    hear(&GameMain_01::_rec_Msg);
    hear(&GameMain_01::_rec_GameMsg);
    hear(&GameMain_01::_rec_BtnSet);
    hear(&GameMain_01::_rec_Autoset);
    hear(&GameMain_01::_rec_setAfk);
    hear(&GameMain_01::_rec_UserInfo);
    hear(&GameMain_01::_rec_LevelUp);
    hear(&GameMain_01::_rec_ChatMsg);
    hear(&GameMain_01::_rec_ChatState);
    hear(&GameMain_01::_rec_Emoticon);
    hear(&GameMain_01::_rec_SendEmoticon);
    hear(&GameMain_01::_rec_GameStep);
    hear(&GameMain_01::_rec_gameData);

    const auto both = [this](int id40, int id41, std::function<void(ByteBuffer&)> take) {
        m_evtFuncDic[id40] = m_evtFuncDic[id41] = std::move(take);
    };
    both(R_40_PING::id, R_41_PING::id, [this](ByteBuffer&) { _rec_Ping(); });
    both(R_40_CONNECT_ERROR::id, R_41_CONNECT_ERROR::id, [this](ByteBuffer&) { _rec_ConnetError(); });
    m_evtFuncDic[R_40_INTOROOMOK::id] = [this](ByteBuffer& body) { _rec_IntoRoomOK_01<40>(body); };
    m_evtFuncDic[R_41_INTOROOMOK::id] = [this](ByteBuffer& body) { _rec_IntoRoomOK_01<41>(body); };
    // These tell the table nothing.
    both(R_40_SESSIONID::id, R_41_SESSIONID::id, [](ByteBuffer&) {});
    both(R_40_LEVELGAGE::id, R_41_LEVELGAGE::id, [](ByteBuffer&) {});
    both(R_40_REQ_SENDLIKE::id, R_41_REQ_SENDLIKE::id, [](ByteBuffer&) {});
    both(R_40_CHECKOK::id, R_41_CHECKOK::id, [](ByteBuffer&) {});
}

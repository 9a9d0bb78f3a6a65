#include <algorithm>

#include "core/text/global_functions.h"
#include "games/table/layers.h"
#include "games/table/room/packet_queue.h"
#include "games/table/room/room_link.h"
#include "games/zivized/flow/game_main.h"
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

GameMain_01::GameMain_01() : RoomTalk({EGAMELIST::GAME40_TIENLEN11, EGAMELIST::GAME41_TIENLEN}) {}

void GameMain_01::Build() {
    Instance = this;
    play_ = object->Add<PlayFlow_01>(m_evtFuncDic);
    end_ = object->Add<HandEnd_01>(m_evtFuncDic);
    using enum CARD_TYPE_ZIVIZED;
    jackpot_ = object->Add<JackpotFlow>(m_evtFuncDic,
                                        JackpotFlow::Aces{{static_cast<int>(TY_SPADE), static_cast<int>(TY_CLOVER),
                                                           static_cast<int>(TY_DIA), static_cast<int>(TY_HEART)}});
    HearTheRoom();
    HearTheHand();
    BuildCloth();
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
    RoomTalk::OnStart();
    for (const int side : {1, 3}) Player_01::players[side]->object->SetActive(!Table().CheckDuel);
    IntoRoomInfoSet();
    UIManager_01::Instance->ShowNo2Down(false);
    SendToRoom<S_GAMESYNC>();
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

TableSeat* GameMain_01::SeatOf(int serial) {
    const CardTable& table = Table();
    if (serial < 0 || serial == kNoSeat) return nullptr;
    if (table.CheckDuel) return Player_01::players[serial == table.nMySerial ? 0 : 2].get();
    const int seats = std::min(table.nMaxPeople, PositionManager_01::kSeats);
    if (serial >= seats || table.nMySerial >= seats) return nullptr;
    return Player_01::players[(serial + seats - table.nMySerial) % seats].get();
}

// The show of what came before it ends first.
void GameMain_01::MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) {
    PacketQueue::Instance()->Enqueue([=, this] { RoomTalk::MoveChair(nextState, from, to); });
}

std::string GameMain_01::MoneyTostrComma(int64_t money) {
    return cGlobalFunctions::GetSeptString(money / 100) + (money >= 100 ? "G" : "");
}

void GameMain_01::TakeNextRoom(ByteBuffer& body) {
    if (IsFourSeatTable())
        cGlobalInfos::SetIntoRoomInfo(Parse<R_INTOROOMOK<41>>(body));
    else
        cGlobalInfos::SetIntoRoomInfo(Parse<R_INTOROOMOK<40>>(body));
    OpenNextRoom();
}

void GameMain_01::Tick() {
    CardTable& table = Table();
    table.fSysTime += Clock::Step();
    if (_fProcessDelay >= table.fSysTime) return;
    _fProcessDelay = table.fSysTime + kTickEvery;
    for (const auto& player : Player_01::players) player->Process();
}

void GameMain_01::HearTheHand() {
    Hear(m_evtFuncDic, this, &GameMain_01::_rec_GameStep);
    Hear(m_evtFuncDic, this, &GameMain_01::_rec_gameData);
}

/*
 * Sets up the table without a server and feeds it messages built by hand. `Open` has to come
 * first, because it stores the room's data and builds the table that the other helpers talk to.
 * `Sit` then fills the chairs, and the rest send steps, bones, bets and buttons through `Tell`.
 * `Bet` works out its amounts from the client's current state, so the order of the calls matters.
 */
#pragma once
#include "games/rodave99/flow/game_main.h"
#include "games/rodave99/table_scene.h"
#include "games/table/scene_parts.h"
#include "tests/games/tell.h"

// Opens the Rodave99 table, and sends it what a server would.
namespace Rodave39 {

constexpr const char* kNames[] = {"Ana", "Budi", "Citra", "Dewi", "Eka", "Fajar", "Gita"};
// Lies past the seven chairs, whose serials are 0 to 6.
constexpr int kWatcher = 12;
constexpr int64_t kAnte = 1'000;

// Gives each chair a different amount: 500,000 for serial 0, and 3,500,000 for serial 6.
inline int64_t MoneyOf(int serial) { return 500'000 * (serial + 1); }

inline CHAIR<97> Chair(int serial, int state = 2) {
    // `serial` must be 0 to 6, since it picks one of the seven names.
    CHAIR<97> chair{.stUSER = {serial, kNames[serial]}, .nSEX = serial % 2, .nSTATE = state};
    chair.stHAVEMONEY.stHAVEMONEY = MoneyOf(serial);
    return chair;
}

inline void Open(Object* root, int own = 0, int chairs = 7) {
    cGlobalInfos::SetGameCode("39");
    // Set before the table is added, so that the table is built with this room's data.
    cGlobalInfos::SetIntoRoomInfo(R_97_INTOROOMOK{.nMAXUSER = chairs, .nSERIAL = own, .nRULE1 = 1, .stANTE = kAnte});
    AddRodave99Table(TableMiddle(root));
}

inline void Sit(int players, int state = 3) {
    R_CHAIRSTATE<97> chairs;
    // Sends a chair for each place at the table. Those from `players` on get an empty ID, which
    // marks them as free.
    for (int serial = 0; serial < Rodave99().nMaxPeople; ++serial)
        chairs.lCHAIRS.push_back(serial < players ? Chair(serial, state) : CHAIR<97>{.stUSER = {serial, ""}});
    Tell(chairs);
}

inline void Step(GAME_STEP_RODAVE99 step, bool ends = false, int serial = kNoSeat, int ms = 10'000) {
    Tell(R_GAMESTEP<97>{.nSTEP = step, .nSTEPTIME = ms, .nSTART_END = ends, .stUSER = {serial, ""}});
}

constexpr stBONE kCovered{7, 0};

// Sends the players' bones by serial. `kCovered` is a bone that the server keeps secret.
template <class Message>
void Deal(Message deal, List<st39_DIVIDEDATA> Message::*users, const std::map<int, List<stBONE>>& hands) {
    for (const auto& [serial, bones] : hands) (deal.*users).push_back({.stUSER = {serial, ""}, .lBONES = bones});
    Tell(deal);
}

inline void Bet(int serial, BTN_IDX_RODAVE99 button, int64_t amount) {
    // The player must already sit at the table. With 500,000 in hand, a bet of 1,000 reports
    // 499,000 left and a pot that is 1,000 larger.
    const Rodave99User& user = PlayerUI::At(serial)->user;
    Tell(R_BETTING<39>{.stUSER = {serial, ""},
                       .nBTNIDX = button,
                       .nISDIE = button == BTN_IDX_RODAVE99::BTN_FOLD,
                       .stMONEY = user.HaveMoney - amount,
                       .stGAP_MONEY = user.Gapmoney - amount,
                       .stBETMONEY = amount,
                       .stTOTALBETMONEY = user.FrontBetMoeny + amount,
                       .stPOTMONEY = Rodave99()._potMoney + amount});
}

inline void Offer(std::initializer_list<BTN_IDX_RODAVE99> buttons, int64_t money = 0) {
    R_BUTTONSET<97> set;
    for (const auto idx : buttons)
        set.lBTNS.push_back({.nINDEX = idx, .nSTATE = BTN_STATE::BTN_ENABLE, .stMONEY = money});
    Tell(set);
}

}  // namespace Rodave39

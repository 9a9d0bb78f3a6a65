/*
 * Rebuilds the table from one state message of the server. _rec_GameStat first writes the step and
 * the flags derived from it into the shared SusunState, then hands each user to BringBackSeat,
 * which reads that step, so the order matters. The count from PartsShown stays in the state until
 * the showdown takes it. At the end the users are matched against the seats, and a mismatch closes
 * the connection if the player is among the users.
 */
#include <algorithm>

#include "core/store/logs.h"
#include "games/susun/flow/game_main.h"
#include "games/susun/table_sounds.h"
#include "net/link/sockets.h"

// Entering a running hand: the player gets their own cards back, or watches.

namespace {

using enum GAME_STEP_05;

CardManager_05& Cards() { return *CardManager_05::Instance; }
UIManager_05& Board() { return *UIManager_05::Instance; }

// Returns how many parts of the showdown count as shown.
int PartsShown(GAME_STEP_05 step) {
    // The comparisons rely on the order of the steps in GAME_STEP_05. A part in progress counts as
    // shown, so IS_RESULT_2 gives 2 and IS_RESULT_3 gives 3.
    if (step < IS_CARDINFO) return 0;
    if (step < IS_RESULT_2) return 1;
    if (step < IS_RESULT_3) return 2;
    return step < IS_STOP_WAIT ? 3 : 0;
}

// Logs who sits at the table, and who plays there according to the server.
void LogSeats(const R_36_GAMESTATE& state) {
    const auto add = [](const std::string& line) { Log::Instance->AddLog(Log::kReceive, line); };
    add("User data and game data are not the same.");
    for (const auto& player : Player_05::players)
        add(fmt::format("ClientID :  ID : {}// Player Serieal{}", player->szID(), player->nSERIAL));
    for (const auto& user : state.lUSERSTATE)
        add(fmt::format("GameDataID :  ID : {}// Player Serieal{}", user.stUSER.szID, int{user.stUSER.nSERIAL}));
    Guarded("the table's log", [] { Log::Instance->SaveLog(); });
}

}  // namespace

void GameMain_05::_rec_GameStat(const R_36_GAMESTATE& state) {
    SusunState& table = Susun();
    table.gStep = GAME_STEP_05{state.nSTEP};
    table.ReconnectResultcount = PartsShown(table.gStep);
    const auto isOwn = [&](const auto& user) { return user.stUSER.nSERIAL == table.nMySerial; };
    const auto own = std::ranges::find_if(state.lUSERSTATE, isOwn);
    table.ReconnectCardSet = own != state.lUSERSTATE.end();
    table.bMiddleJoin = own == state.lUSERSTATE.end() && table.IsBetween(IS_DIVIDE, IS_RESULT_JACKPOT_WAIT);
    Board().WaitImageOn(table.bMiddleJoin);
    if (table.IsBetween(IS_MAKE, IS_MAKE_WAIT)) RunTime(state.nTIME);
    for (const auto& user : state.lUSERSTATE) BringBackSeat(user);

    const auto isSeated = [](const auto& user) {
        const Player_05* player = Player_05::FindBySerial(user.stUSER.nSERIAL);
        return player && player->nSERIAL == user.stUSER.nSERIAL;
    };
    // Someone who is not in the list merely watches and is not disconnected over a mismatch.
    if (own != state.lUSERSTATE.end() && !std::ranges::all_of(state.lUSERSTATE, isSeated)) {
        LogSeats(state);
        SubGameSocket::End();
        ShowDisconnected();
    }
    Board().Refresh();
}

void GameMain_05::BringBackSeat(const st36_STATE_PLAYER& user) {
    SusunState& table = Susun();
    Player_05* player = Player_05::FindBySerial(user.stUSER.nSERIAL);
    // A user without cards takes no part in the hand, so IsPlay stays as it was.
    if (!player || user.lCARDS.empty()) return;
    if (user.nEXITBOOKING == 1) player->BookingOnOff(true);
    player->IsPlay = true;
    const bool making = table.gStep < IS_CARDINFO, set = user.nSET == 1;
    // Special hands are not marked while hands are still being made. bMaubinhh also keeps
    // ResultPart from playing their show again.
    if (user.nMAUBINH > 0 && !making) table.bMaubinhh = player->m_bMaubinh = true;
    if (making && set) player->ShowSetOK(true);
    if (player->IsMe()) {
        table.recJokbo = making && set;
        table.MobileChat = making;
        // An unfinished own hand goes back through ReconnectCardSet, so the return must skip
        // PutAtSeat below.
        if (making && !set) {
            Announce(SOUNDIDX_05::GS_TIME);
            static_cast<Panel_Chat_05&>(*TableChat::Instance).EmoticonBtnSetDis();
            return Cards().ReconnectCardSet(CardsOf(user.lCARDS));
        }
    }
    const bool hidden = making && !player->IsMe();  // other players' cards stay secret, even if the server sends them
    Cards().PutAtSeat(player->Pos(), hidden ? std::vector<int>{} : CardsOf(user.lCARDS));
    Cards().FakeMoves(player->Pos(), making && !set);
}

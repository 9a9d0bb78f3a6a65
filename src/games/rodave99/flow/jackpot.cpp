/*
 * Feeds the jackpot plate from the server's messages. Position and opening are shown as they
 * arrive, but a result is only stored until JackpotStep is announced, so its message has to come
 * before that event. Position and opening share the flag IsGameState, which the first of them
 * clears.
 */
#include "games/rodave99/flow/jackpot.h"

#include "games/rodave99/seats/player_ui.h"
#include "games/rodave99/table/table_events.h"
#include "games/rodave99/table/table_state.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/room/hear.h"

namespace {

constexpr float kShow = 3, kMove = 0.5f, kRoll = 2;

// Whether this is the first call since the player joined a running hand.
bool AtOnce() { return std::exchange(Rodave99().IsGameState, false); }

}  // namespace

JackpotFlow_39::JackpotFlow_39(PacketHandlers& handlers) {
    Hear(handlers, this, &JackpotFlow_39::PosJackPot);
    Hear(handlers, this, &JackpotFlow_39::JackPotOpen);
    Hear(handlers, this, &JackpotFlow_39::Keep);
    handlers[static_cast<int>(R_JACKPOTPREVIEW<97>::id)] = [](ByteBuffer&) {};
}

void JackpotFlow_39::Build() { On<JackpotStep>(&JackpotFlow_39::JackPotResult); }

void JackpotFlow_39::PosJackPot(const R_JACKPOTPOS<97>& pos) {
    JackpotPlate::Instance->StartJackpotPos(AtOnce() ? 0 : kMove, pos.nTO_POS, pos.stMONEY);
}

void JackpotFlow_39::JackPotOpen(const R_JACKPOTOPEN<97>& open) {
    const float time = open.nISPLAYING == 0 ? kMove : 0;
    // Called only to clear the flag. Otherwise the next position message could jump in 0 seconds
    // instead of moving in 0.5.
    AtOnce();
    JackpotPlate::Instance->SetJackpotOpen(time, open.stMONEY, open.szMSG, time, open.nTO_POS);
}

void JackpotFlow_39::JackPotResult() {
    if (!result_ || result_->stJACKPOTMONEY < 1) return;
    if (PlayerUI* winner = PlayerUI::BySerial(result_->nTO_POS))
        winner->BookJackpot(result_->stHAVEMONEY.stHAVEMONEY, result_->stHAVEMONEY.stGAPMONEY);
    JackpotPlate::Instance->SetResultJackpot(kShow, result_->stJACKPOTMONEY, kMove, kRoll, result_->nTO_POS, false);
    // Without this, a second JackpotStep would show the same win again.
    result_.reset();
}

/*
 * Ties the general tournament code in DeathMatch to the hold'em table, by turning its calls into
 * changes to the Player_03 seats, the shared step and the hand.
 */
#include "games/holdem/flow/tournament.h"

#include "games/holdem/cards/holdem_state.h"

DeathMatch_03::DeathMatch_03(PacketHandlers& handlers, Ref<HandFlow_03> hand)
    : DeathMatch(handlers), hand_(std::move(hand)) {
    Hear(handlers, this, &DeathMatch_03::DMRebuyInCheck);
}

// The dealer's place has the number Chairs(), so it gives null here, although At() would return
// it.
TableSeat* DeathMatch_03::SeatOf(int serial) { return serial < Holdem().Chairs() ? Player_03::At(serial) : nullptr; }

void DeathMatch_03::SetStep(int step) { Holdem().gStep = static_cast<GAME_STEP_03>(step); }

// Goes through the handler for the dealer message, so that both ways mark the dealer alike.
void DeathMatch_03::SetDealer(int serial) { hand_->_rec_CurrentSun({.stUSER = {serial, ""}}); }

void DeathMatch_03::RunClock(TableSeat& seat, float seconds) {
    auto& player = static_cast<Player_03&>(seat);
    player.SetTimerOnOff(seconds > 0, seconds);
    // Exactly 0 also removes the all-in sign; a negative time only stops the clock.
    if (seconds == 0) player.AllInEff(false);  // this player has decided whether to buy in again
}

void DeathMatch_03::PutOut(TableSeat& seat) { static_cast<Player_03&>(seat).PlayerStandUp(); }

void DeathMatch_03::RoundBegins() {
    for (const auto& seat : Player_03::players) seat->SetDeathMatch(false);
}

// Marks the players who have bought in again.
void DeathMatch_03::DMRebuyInCheck(const R_38_DMREBUYINCNT& counts) {
    // Serials without a seat are skipped, and seats that are not listed keep their mark.
    for (const auto& one : counts.lUSERS)
        if (Player_03* seat = Player_03::FindBySerial(one.stUSER.nSERIAL))
            seat->SetDeathMatchRebuyInCheck(one.nCNT > 0);
}

/*
 * Declares the hold'em side of a tournament: DeathMatch calls the private overrides, which act on
 * the seats and on the hand that this class shares through hand_.
 */
#pragma once
#include "games/holdem/flow/hand_flow.h"
#include "games/table/tournament/death_match.h"

// The tournament at the hold'em table.
class DeathMatch_03 : public DeathMatch {
public:
    DeathMatch_03(PacketHandlers& handlers, Ref<HandFlow_03> hand);

private:
    std::optional<Vec3> BuyInFrom() const override { return Player_03::Dealer().EmoticonPos(); }
    TableSeat* SeatOf(int serial) override;
    void SetStep(int step) override;
    void SetDealer(int serial) override;
    void RunClock(TableSeat& seat, float seconds) override;
    void PutOut(TableSeat& seat) override;
    void RoundBegins() override;
    void DMRebuyInCheck(const R_38_DMREBUYINCNT& counts);

    Ref<HandFlow_03> hand_;
};

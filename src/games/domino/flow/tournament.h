#pragma once
#include "games/domino/seats/player.h"
#include "games/table/table_events.h"
#include "games/table/tournament/death_match.h"

// The tournament at the domino table. There is no dealer, and players who are out keep their seats until the server
// empties them.
class DeathMatch_37 : public DeathMatch {
public:
    using DeathMatch::DeathMatch;

private:
    std::optional<Vec3> BuyInFrom() const override { return {}; }
    TableSeat* SeatOf(int serial) override { return Player_37::FindBySerial(serial); }
    void SetStep(int step) override { Domino().gStep = GAME_STEP_37{step}; }
    void SetDealer(int /*serial*/) override {}
    void RunClock(TableSeat& seat, float seconds) override { static_cast<Player_37&>(seat).SunTimer(seconds); }
    void PutOut(TableSeat& /*seat*/) override {}
    void RoundBegins() override {
        for (const auto& player : Player_37::players) player->SetDeathMatch(false);
        Announce(ChatAllowed{true});
    }
    std::string WaitingText(const R_DMREADY<38>& ready) const override {
        return fmt::format("{}\n{} / {}", ready.szMSG, +ready.nCURUSERCNT, +ready.nSTARTUSERCNT);
    }
};

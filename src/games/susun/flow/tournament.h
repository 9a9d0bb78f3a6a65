#pragma once
#include "games/susun/seats/player.h"
#include "games/table/table_events.h"
#include "games/table/tournament/death_match.h"

// The tournament at the Susun table. There is no dealer, and players who are out keep their seats until the server
// empties them.
class DeathMatch_05 : public DeathMatch {
public:
    using DeathMatch::DeathMatch;

private:
    // Between what the upper opponent wins and the open menu.
    Vec2 TitlePlace() const override { return {62, 328}; }
    float RoundWidth() const override { return 132; }
    bool KeepsName() const override { return false; }  // the jackpot is shown in place of the name
    TableSeat* SeatOf(int serial) override { return Player_05::FindBySerial(serial); }
    void SetStep(int step) override { Susun().gStep = GAME_STEP_05{step}; }
    void SetDealer(int /*serial*/) override {}
    void RunClock(TableSeat& seat, float seconds) override { static_cast<Player_05&>(seat).RunClock(seconds); }
    void PutOut(TableSeat& /*seat*/) override {}
    void RoundBegins() override {
        for (const auto& player : Player_05::players) player->ShowWho(true);
        Announce(ChatAllowed{true});
    }
    std::string WaitingText(const R_DMREADY<38>& ready) const override {
        return fmt::format("{}\n{} / {}", ready.szMSG, +ready.nCURUSERCNT, +ready.nSTARTUSERCNT);
    }
};

#pragma once
#include "games/domino/flow/hand_end.h"
#include "games/domino/flow/play_flow.h"
#include "games/domino/flow/tournament.h"
#include "games/domino/seats/player.h"
#include "games/table/flow/room_controller.h"

// Controls the domino table. PlayFlow_37 and HandEnd_37 handle the course of a hand.
class GameMain_37 : public RoomController {
public:
    static inline Ref<GameMain_37> Instance;

    GameMain_37();

    void StepProcess(GAME_STEP_37 newStep, float steptime);
    // Stops the clocks of all players.
    static void ClearTimerTc();
    void OnStart() override;

protected:
    void Build() override;
    // Both first put back a bone that is being dragged, because it could still be dropped on the board below the
    // message box.
    void ShowDisconnected() override;
    void ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) override;
    TableState& State() override { return Domino(); }
    TableSeat* SeatOf(int serial) override;
    void MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) override;
    bool KnowsOwnExit() const override { return true; }
    bool ShowsRules(const std::string& /*address*/) const override { return false; }
    void ApplyButton(const stBUTTONSET& /*button*/) override {}  // this table ignores the server's button states
    bool KeepsSessionKey() const override { return true; }
    void _rec_ConnetError(const std::string& why) override { Dismiss(why); }
    void TakeNextRoom(ByteBuffer& body) override;

private:
    void IntoRoomInfoSet();
    void _rec_GameStep(const R_37_GAMESTEP& step);
    void _rec_GameStat(const R_37_GAMESTATE& state);
    void GameState(const R_37_GAMESTATE& state);
    void BoardSetup(const R_37_GAMESTATE& state);
    void EndOfHand();
    // Clears what a hand leaves on the table.
    void GAMERESET();

    FIELD(Picture, BG);
    Ref<PlayFlow_37> play_;
    Ref<HandEnd_37> end_;
};

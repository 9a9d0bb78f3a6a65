#pragma once
#include "core/state/global_infos.h"
#include "games/susun/flow/showdown.h"
#include "games/table/flow/room_controller.h"
#include "protocol/room/jackpot.h"
#include "protocol/room/session.h"

// Controls the Susun table. It follows the server through the hands, and restores a running hand when the player enters
// the room.
class GameMain_05 : public RoomController {
public:
    static inline Ref<GameMain_05> Instance;

    GameMain_05() : RoomController({EGAMELIST::GAME36_SUSUN}, {.packets = 1, .rest = 0.05f}) {}

    void StepProcess(GAME_STEP_05 step);
    // Clears what a hand leaves on the table.
    void GameAllReset();

    void OnStart() override;

protected:
    void Build() override;
    void Tick() override;
    bool FocusEndsShows() const override;
    // Both first put back a dragged card and unmark a tapped one, because they could still be exchanged below the
    // message box.
    void ShowDisconnected() override;
    void ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) override;
    TableState& State() override { return Susun(); }
    TableSeat* SeatOf(int serial) override { return Player_05::FindBySerial(serial); }
    void MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) override;
    int HelpButton() const override { return static_cast<int>(BTN_IDX_05::BTN_HELP); }
    bool ShowsRules(const std::string& address) const override { return !address.empty(); }
    void ApplyButton(const stBUTTONSET& /*button*/) override {}  // this table ignores the server's button states
    bool KnowsOwnExit() const override { return true; }
    bool KeepsSessionKey() const override { return true; }
    void TakeNextRoom(ByteBuffer& body) override;

private:
    void _rec_GameStep(const R_GAMESTEP<36>& step) { StepProcess(GAME_STEP_05{step.nSTEP}); }
    Routine rec_DivideCard(R_36_DIVIDE divide);
    void _rec_ModStart(const R_36_MODSTART& start);
    void RunTime(int ms);
    void _rec_AutoJokbo(const R_36_AUTOJOKBO& arranged);
    void _rec_SetJockbo(const R_36_SETJOKBO& set);
    Routine CardInfo(R_36_CARDINFO info);
    void _rec_ResultJackpot(const R_RESULTJACKPOT<36>& result);
    void HearJackpot();

    // Restores the table from the state that the server has sent.
    void _rec_GameStat(const R_36_GAMESTATE& state);
    void BringBackSeat(const st36_STATE_PLAYER& user);

    bool keys_ = false;
    Ref<Showdown_05> showdown_;
    StoredTimes<EM_TIME> times_;  // times of the jackpot's show
};

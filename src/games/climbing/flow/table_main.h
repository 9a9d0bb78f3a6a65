#pragma once
#include "engine/motion/particles.h"
#include "games/climbing/cards/climbing_state.h"
#include "games/climbing/messages.h"
#include "games/climbing/shows/jackpot_flow.h"
#include "games/table/flow/room_controller.h"

// The table of a climbing game: follows the server's steps, keeps the seats up to date and restores a running hand. The
// parts of a hand have flows of their own.
class ClimbingMain : public RoomController {
public:
    using RoomController::RoomController;

    // Enters a step of the hand and does what belongs to it.
    virtual Routine StepProcess(GAME_STEP_ZIVIZED newStep, float steptime);
    // Lets stars run along the ante for a second.
    void AntiEffOn();
    void AntiEffOff() { AntiEff->Stop(); }
    // Clears the cards, the marks at the seats and the shows of a hand.
    void _game_clear();

    void OnStart() override;

protected:
    void HearTheHand();
    void BuildAntiEff(Vec2 stake);
    void OnFrame() override;
    void Tick() override;
    TableState& State() override { return Table(); }
    TableSeat* SeatOf(int serial) override;
    void MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) override;
    void OnExit(int serial) override;
    void TakeNextRoom(ByteBuffer& body) override;

    virtual void OnRoom() {}
    virtual void EnterStep(GAME_STEP_ZIVIZED step, float steptime);
    virtual void ClearShows() {}
    virtual void BringBack(const zivized::R_GAMESTATE<40>& /*state*/) {}

    Ref<JackpotFlow> jackpot_;

private:
    template <int Server>
    void TakeRoom(const std::optional<R_INTOROOMOK<Server>>& room);

    void _rec_GameStep(const R_GAMESTEP<40>& step);
    void _rec_gameData(const zivized::R_GAMESTATE<40>& state);
    void BringBackTable(const zivized::R_GAMESTATE<40>& state);
    void BringBackHands(const zivized::R_GAMESTATE<40>& state);
    void BringBackPlays(const zivized::R_GAMESTATE<40>& state);
    void BringBackMission(const zivized::R_GAMESTATE<40>& state);
    void ClearDummyCards();

    FIELD(Particles, AntiEff);
    float _fProcessDelay = 0;  // when the next tick is due, on the table's clock
    bool bUseDummy = false;    // plays on the table were restored with dummy cards
};

#pragma once
#include "games/rodave99/flow/hand_flow.h"
#include "games/rodave99/flow/jackpot.h"
#include "games/rodave99/seats/dealer.h"
#include "games/rodave99/table/table_state.h"
#include "games/table/flow/seat_choice_controller.h"
#include "protocol/room/social.h"

// Runs the Rodave99 table: its steps and its seats. HandFlow_39 plays the hands.
class Rodave99GameMain : public SeatChoiceController {
public:
    static inline Ref<Rodave99GameMain> Instance;

    Rodave99GameMain();
    // Resets the table's state, and reads the rules of the room that the player has entered. Call this before the seats
    // are built.
    static void ReadRoom();
    void OnStart() override;

protected:
    void Build() override;
    void Tick() override;
    TableState& State() override { return Rodave99(); }
    TableSeat* SeatOf(int serial) override { return PlayerUI::At(serial); }
    void SeatPlayer(const SeatedPlayer& player) override;
    void MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) override;
    void StandUp() override { SetMySerial(kNoSeat); }
    int HelpButton() const override { return static_cast<int>(BTN_IDX_RODAVE99::BTN_HELP); }
    bool ShowsRules(const std::string& address) const override { return !address.empty(); }
    bool KnowsOwnExit() const override { return true; }
    void ApplyButton(const stBUTTONSET& button) override;
    void TakeNextRoom(ByteBuffer&) override {}  // this server never moves players to another room
    void _rec_ConnetError(const std::string& why) override { Dismiss(why); }
    void SendAway(const std::string& why) override { Dismiss(why); }
    void EndStay() override { Leave(); }
    bool OnlyLooksAt(bool mine) const override { return mine || !Rodave99().bPlayMode; }

private:
    void BuildCloth();
    void GameStep(GAME_STEP_RODAVE99 step, float seconds, int serial);
    void BeginOwnTurn();
    void StepEnds(GAME_STEP_RODAVE99 step);
    void SetMySerial(int serial);
    // Turns the seats so that the player's own seat is at the bottom, or the first seat if the player only watches.
    void SetUserListFixMove(bool wander);
    void ShowWaiting();
    void OfferStandingUp();
    void SetDealer(int serial);

    void _rec_GameStep(const R_GAMESTEP<97>& step);
    void _rec_CurrentSun(const R_CURRENTSUN<97>& sun) { SetDealer(sun.stUSER.nSERIAL); }
    void _rec_GameState(const R_39_GAMESTATE& state);
    void _rec_Message(const R_MESSAGE<97>& message);
    void _rec_Tip(const R_SENDTO_TIP<97>& tip);
    void _rec_Thrown(const R_EMO_TOSEND<97>& thrown);

    Ref<HandFlow_39> hand_;
    Ref<Dealer_39> dealer_;
    FIELD(Label, lbOption);
};

#pragma once
#include "games/holdem/cards/holdem_state.h"
#include "games/holdem/flow/hand_flow.h"
#include "games/holdem/flow/tournament.h"
#include "games/table/flow/seat_choice_controller.h"
#include "protocol/room/jackpot.h"
#include "protocol/room/social.h"

// Runs the hold'em table in its room: follows the server's steps, keeps the seats up to date, and lets the player sit
// down, buy in, stand up and move to another room. HandFlow_03 plays the hand itself.
class GameMain_03 : public SeatChoiceController {
public:
    static inline Ref<GameMain_03> Instance;

    GameMain_03();
    // Reads the rules of the room that the player has entered. Call this before building the seats.
    static void ReadRoom();

    void StepProcess(GAME_STEP_03 newStep, float steptime);
    void OnStart() override;

protected:
    void Build() override;
    void Tick() override;
    TableState& State() override { return Holdem(); }
    TableSeat* SeatOf(int serial) override { return Player_03::FindBySerial(serial); }
    void MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) override;
    void StandUp() override;
    bool MaySitDown() override { return !Holdem().bPlayMode && !Holdem().bTournament; }
    void ShowFreeSeats() override;
    void ShopWanted() override { TableHud::Instance->GoShopRegMsgOnoff(true); }
    int HelpButton() const override { return static_cast<int>(BTN_IDX_03::BTN_HELP); }
    bool KeepsSessionKey() const override { return true; }
    bool OnlyLooksAt(bool mine) const override { return mine || Holdem().nMyPos < 0; }
    bool MayBefriend(bool mine) const override { return !mine; }
    void TakeNextRoom(ByteBuffer& body) override;

private:
    void HearTheTable();
    void HearJackpot();
    void BuildCloth();
    void TellMinimum();
    void GameLight(bool on);
    void OnTournament();

    // Turns the seats so that the player's own one is at the bottom. A watcher sees a fixed seat there.
    void SetUserListFixMove(bool wander);
    void SitDown(Player_03& seat, const SeatedPlayer& player, bool mine, bool stays);
    void LeaveChair(int chair, int watcher);

    void _rec_ChairState(const R_CHAIRSTATE<38>& chairs);
    void _rec_ChatState(const R_CHATSTATE<38>& state);
    void _rec_GameStat(const R_38_GAMESTATE& state);
    void _rec_GameStep(const R_GAMESTEP<38>& step);
    void _rec_BtnSet(const R_BUTTONSET<38>& buttons);
    void _rec_StandUpBooking(const R_STANDUPBOOKING<38>& booking);
    void _rec_BuyInInfo(const R_BUYININFO<38>& info);
    void _rec_BuyIn(const R_38_BUYIN& buyIn);
    void _rec_AutoInfo(const R_38_AUTOINFO& info);
    void _rec_AutoSet(const R_AUTOSET<38>& state);
    void _rec_TipToNPC(const R_SENDTO_TIP<38>& tip);

    void _rec_RoomMoveOk(const R_38_MOVEOK& move);
    void _rec_Connected(const R_CONNECTED<38>& connected);
    void _rec_ConnectedError(const R_CONNECT_ERROR<38>& error);
    Routine DelayConnect();

    void _rec_JackpotPreview(const R_JACKPOTPREVIEW<38>& preview);
    void _rec_JackpotPos(const R_JACKPOTPOS<38>& pos);
    void _rec_JackpotOpen(const R_JACKPOTOPEN<38>& open);
    void _rec_ResultJackpot(const R_RESULTJACKPOT<38>& result);

    Ref<HandFlow_03> hand_;
    Ref<DeathMatch_03> tournament_;
    R_38_MOVEOK backupMoveOk;
    FIELD(Sprite, sprTableLight);
    FIELD(Sprite, m_sprLogoChange);
    FIELD(Object, m_objAnti);
    FIELD(Sprite, m_sprAntiBG);
    FIELD(Label, m_lbBGEnty);
    Running light_, logo_;
};

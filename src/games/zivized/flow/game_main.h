#pragma once
#include "games/table/room_table.h"
#include "games/zivized/flow/hand_end.h"
#include "games/zivized/flow/jackpot_flow.h"
#include "games/zivized/flow/play_flow.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/table_events.h"

// The Zivized table, four seats or the duel. It follows the server's steps, keeps the seats up to date and brings
// everything back after a lost connection; the parts of a hand have flows of their own.
class GameMain_01 : public RoomTable {
public:
    static inline Ref<GameMain_01> Instance;

    GameMain_01();

    // The server's next step and what belongs to it. Ends once the table may go on to the next message.
    Routine StepProcess(GAME_STEP_ZIVIZED newStep, float steptime);
    // Everything that belongs to one hand goes.
    void _game_clear();

    void OnStart() override;

protected:
    void Build() override;
    void req_Ping() override;
    void Tick() override;
    void StandUp() override { Table().bPlayMode = false; }
    void ShowDisconnected() override;
    void ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) override;

private:
    using Chair = CHAIR<40>;

    // The room.
    void AddHandlers();
    void BuildCloth();
    void IntoRoomInfoSet();
    template <int Server>
    void TakeRoom(const std::optional<R_INTOROOMOK<Server>>& room);
    // The seat on the screen that belongs to a seat of the server. None where the table has no such seat.
    Player_01* SeatOf(int serial) const;

    // Who comes, sits and leaves.
    void _rec_ChairState(const R_CHAIRSTATE<40>& chairs);
    void _rec_ChairMod(const R_CHAIRMOD<40>& change);
    void MoveChair(const R_CHAIRMOD<40>& change);
    void _rec_Exit(const R_EXIT<40>& exit);
    void _rec_ExitBooking(const R_EXITBOOKING<40>& booking);
    void _rec_OtherPlayerOut(const R_OTHERPLAYERLEFT<40>& left);
    template <int Server>
    void _rec_IntoRoomOK_01(ByteBuffer& body);

    // What the server has to say.
    void _rec_Msg(const R_MESSAGE<40>& message);
    void _rec_GameMsg(const R_GAMEMESSAGE<40>& message);
    void _rec_BtnSet(const R_BUTTONSET<40>& buttons);
    void _rec_Autoset(const R_AUTOSET<40>& state);
    void _rec_setAfk(const R_AFK<40>& away);

    // What players tell each other.
    void _rec_UserInfo(const R_USERINFO<40>& user);
    void _rec_LevelUp(const R_LEVELUP<40>& levels);
    void _rec_ChatMsg(const R_CHAT<40>& line);
    void _rec_ChatState(const R_CHATSTATE<40>& state);
    void _rec_Emoticon(const R_EMOSEND<40>& emoticon);
    void _rec_SendEmoticon(const R_EMO_TOSEND<40>& thrown);

    // The steps of a hand.
    void _rec_GameStep(const R_GAMESTEP<40>& step);
    void _rec_gameData(const zivized::R_GAMESTATE<40>& state);
    void BringBackHands(const zivized::R_GAMESTATE<40>& state);
    void BringBackPlays(const zivized::R_GAMESTATE<40>& state);
    void BringBackMission(const zivized::R_GAMESTATE<40>& state);
    void BringBackScores(const zivized::R_GAMESTATE<40>& state);
    void EnterStep(GAME_STEP_ZIVIZED step, float steptime);
    void ClearDummyCards();
    static void FindPlays();

    Ref<PlayFlow_01> play_;
    Ref<HandEnd_01> end_;
    Ref<JackpotFlow_01> jackpot_;

    FIELD(Picture, BG);
    FIELD(Sprite, spr_title);
    FIELD(Label, lbRoomInfos);

    float _fProcessDelay = 0;  // the table's clock at its next tick
    Running penaltyCo;         // the latest of the sequences that show the result
    bool bUseDummy = false;    // plays on the table were brought back with dummies
};

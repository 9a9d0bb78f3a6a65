#pragma once
#include "games/climbing/shows/jackpot_flow.h"
#include "games/table/room/room_talk.h"
#include "games/zivized/flow/hand_end.h"
#include "games/zivized/flow/play_flow.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/ui/hud.h"

// The Zivized table, four seats or the duel. It follows the server's steps, keeps the seats up to date and brings
// everything back after a lost connection; the parts of a hand have flows of their own.
class GameMain_01 : public RoomTalk {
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
    void Tick() override;
    bool FocusEndsShows() const override { return true; }
    TableState& State() override { return Table(); }
    TableSeat* SeatOf(int serial) override;
    void MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) override;
    void ShopWanted() override { UIManager_01::Instance->GoShopRegMsgOnoff(true); }
    std::string ProfileGold(int64_t money) const override { return MoneyTostrComma(money); }
    void TakeNextRoom(ByteBuffer& body) override;

private:
    void HearTheHand();
    void BuildCloth();
    void IntoRoomInfoSet();
    template <int Server>
    void TakeRoom(const std::optional<R_INTOROOMOK<Server>>& room);
    // Gold alone.
    static std::string MoneyTostrComma(int64_t money);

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
    Ref<JackpotFlow> jackpot_;

    FIELD(Picture, BG);
    FIELD(Sprite, spr_title);
    FIELD(Label, lbRoomInfos);

    float _fProcessDelay = 0;  // the table's clock at its next tick
    Running penaltyCo;         // the latest of the sequences that show the result
    bool bUseDummy = false;    // plays on the table were brought back with dummies
};

#pragma once
#include "games/table/seat/table_seat.h"
#include "games/zivized/cards/card_manager.h"
#include "games/zivized/seats/result_num.h"
#include "games/zivized/ui/board_effects.h"
#include "protocol/room/seats.h"

// clang-format off
enum class PSTEP_01 {
    STOP, START_WAIT, DIVIDE, REG_TURN, FIRST_REG_WAIT, REG_WAIT, REG, PASS, SPREG, SPPASS, NEXT_WAIT, PATTERN_CLEAR,
    REJECT_WAIT, OPEN_WAIT, RESULT_WAIT, RESULT, SUN_CHOICE, STOP_WAIT
};
// clang-format on

// A player's place at the table: his countdown and the marks of the hand. Seat 0 is the own one at the bottom, then come
// the right, the top and the left one.
class Player_01 : public TableSeat {
public:
    explicit Player_01(int pos);

    static inline std::array<Ref<Player_01>, PositionManager_01::kSeats> players;
    // None or -1 where nobody is meant.
    static Player_01* FindBySerial(int serial);
    static int FindIdxBySerial(int serial);
    static int FindIdxByID(const std::string& id);

    // The cards that it holds, and what they know of it.
    Hand_01& Hand() const { return CardManager_01::Instance->hands[_nPos]; }
    bool IsMe() const override { return _nPos == 0; }
    bool Plays() const override { return Hand().bPlaying; }

    bool winner = false;
    USERSTATE_01 sitState = USERSTATE_01::US_NONE;
    int timeCnt = 0;  // turns that ran out since the last play

    Ref<ResultNum> resultNum;
    Ref<ViewCnt_01> viewCard;

    void PlayerStateSetting(int state) override;
    void enableReadyMark(bool on = true) { sprReady->object->SetActive(on); }

    // Milliseconds. Only REG_TURN and SUN_CHOICE count down; with `bReset` from when the last countdown began.
    void set_Stage(PSTEP_01 nStage, float nTime = 0, bool bReset = false);
    // Ten times a second: the last seconds of a countdown are heard.
    void Process();
    // Blinks where the hand begins.
    void DisplaySun(float time, int count) { clock_->Blink(time, count); }
    void set_inGame() { set_Stage(PSTEP_01::START_WAIT); }

    void SetCardNumAlpha(bool crescendo, float time);
    bool is_PassMark() const { return _bShow_PassMark; }
    void set_PassMark(bool bPass);
    // Who keeps eleven cards or more pays for it.
    void set13Penalty(float delay);
    // The result of the hand: its amount, and the money as it is afterwards, which counts along with the coins that come
    // or go within `coins`. Seconds.
    void set_Result(const zivized::RESULT& result, float delay, float RollingTime, float coins = 0);
    // The money alone: a duel has a panel of its own for what the hand brought.
    void set_ResultDual(const zivized::RESULT& result, float delay, float coins = 0);
    void AddJackpotResult(int64_t addMoney, float time) override { resultNum->ResultNumAdd(time, 0, addMoney, false); }
    // For the next hand.
    void clear();

protected:
    void Build() override;
    void OnStart() override;
    std::string& Id() override { return Hand().szID; }

private:
    void BuildMarks();
    void BlinkReady();

    bool CountsDown() const { return _nStage == PSTEP_01::REG_TURN || _nStage == PSTEP_01::SUN_CHOICE; }
    void CountCardNum(const HandChanged& changed);
    Routine ShowPenalty(float delay);

    const int _nPos;

    FIELD(Sprite, sprReady);
    FIELD(Sprite, spr_Pass);
    FIELD(Sprite, CardNum);
    FIELD(Sprite, Num10);
    FIELD(Sprite, Num1);
    FIELD(Sprite, spr13Penalty);

    PSTEP_01 _nStage = PSTEP_01::STOP;
    float _fStageTime = 0, _fTime = 0;
    static inline int _nSec = 0;  // the second that was heard last: one tick is enough for all seats
    bool bSoundTimeover = false, _bShow_PassMark = false;

    Running readyRoop, cardNum_, pass_, penalty_;
};

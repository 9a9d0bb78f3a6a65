#pragma once
#include "app/social/chat/game_chat_balloon.h"
#include "engine/motion/particles.h"
#include "games/table/emoticon_seat.h"
#include "games/table/jackpot_mark.h"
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

// A player's place at the table: who sits there, his money, his countdown and the marks of the hand. Seat 0 is the own
// one at the bottom, then come the right, the top and the left one.
class Player_01 : public EmoticonSeat {
public:
    explicit Player_01(int pos) : _nPos(pos) {}

    static inline std::array<Ref<Player_01>, PositionManager_01::kSeats> players;
    // None or -1 where nobody is meant.
    static Player_01* FindBySerial(int serial);
    static int FindIdxBySerial(int serial);
    static int FindIdxByID(const std::string& id);
    static std::string GetMyID() { return players[0] ? players[0]->szID() : ""; }

    // The cards that it holds, and what they know of it.
    Hand_01& Hand() const { return CardManager_01::Instance->hands[_nPos]; }
    const std::string& szID() const { return Hand().szID; }
    bool IsMe() const override { return _nPos == 0; }

    int nSERIAL = -1, nSex = 0;
    std::string m_strPhotoname;
    int64_t l_Money = 0;
    bool winner = false;
    USERSTATE_01 sitState = USERSTATE_01::US_NONE;
    int timeCnt = 0;  // turns that ran out since the last play

    Ref<ResultNum> resultNum;
    Ref<ViewCnt_01> viewCard;
    Ref<ItemGameChatBalloon> m_ItemChat;
    FIELD(Label, lbMoney);

    // Who sits there and what he owns, from the server's list of chairs.
    void TakeSeat(const CHAIR<40>& chair);
    void PlayerStateSetting(int state);
    // Slides the player in from beyond the edge of the table, or back there.
    void MoveUserPanel(bool bIngame);
    void BookingOnOff(bool onoff);
    void PlayerOut() { sprBooking->object->SetActive(false); }
    void enableReadyMark(bool on = true) { sprReady->object->SetActive(on); }
    void LevelUp() { ptcLevelUp->Play(); }
    void UserInfoCall();

    // Milliseconds. Only REG_TURN and SUN_CHOICE count down; with `bReset` from when the last countdown began.
    void set_Stage(PSTEP_01 nStage, float nTime = 0, bool bReset = false);
    // Ten times a second: the last seconds of a countdown are heard.
    void Process();
    void SetTimerOnOff(bool bOnOff, float fTime = 0);
    // Blinks where the hand begins.
    void DisplaySun(float time, int count);
    void set_inGame() { set_Stage(PSTEP_01::START_WAIT); }

    void SetCardNumAlpha(bool crescendo, float time);
    bool is_PassMark() const { return _bShow_PassMark; }
    void set_PassMark(bool bPass);
    // Who keeps eleven cards or more pays for it.
    void set13Penalty(float delay);
    // The result of the hand: its amount, and the money as it is afterwards. Seconds.
    void set_Result(const zivized::RESULT& result, float delay, float RollingTime);
    // The money alone: a duel has a panel of its own for what the hand brought.
    void set_ResultDual(const zivized::RESULT& result, float delay);
    void MoneyEff(int64_t startMoney, int64_t endMoney, float time);
    void AddJackpotResult(int64_t addMoney, float time, float delay, bool bCoinEff) {
        resultNum->ResultNumAdd(time, delay, addMoney, bCoinEff);
    }
    // For the next hand.
    void clear();

    void EffEmoticonOn(int endPlayer, int emoIdx);
    // The jackpot comes to this player: his picture flies to the plate. `near` is called half way, `there` at its end.
    void PlayerJackpot(float Movetime, Ref<Object> plate, Call near, Call there);

protected:
    void Build() override;
    void OnStart() override;

private:
    void BuildPad(Vec2 at);
    void BuildMarks(Vec2 at);
    float DimPad() const { return _nPos == 2 ? 0.3f : 0.4f; }
    void BlinkReady();
    void ShowMoney();

    bool CountsDown() const { return _nStage == PSTEP_01::REG_TURN || _nStage == PSTEP_01::SUN_CHOICE; }
    Routine startTimer(float time);

    void CountCardNum(const HandChanged& changed);
    Routine ShowPenalty(float delay);

    const int _nPos;

    FIELD(Sprite, sprUserPad);
    FIELD(Sprite, sprUserPad_BG);
    FIELD(Object, movePanel);
    FIELD(Picture, texProfile);
    FIELD(Label, lbChatName);
    FIELD(Sprite, sprTimeBar);
    FIELD(Sprite, sprReady);
    FIELD(Sprite, sprBooking);
    FIELD(Sprite, spr_Pass);
    FIELD(Sprite, CardNum);
    FIELD(Sprite, Num10);
    FIELD(Sprite, Num1);
    FIELD(Sprite, spr13Penalty);
    FIELD(Particles, ptcLevelUp);
    Ref<JackpotMark> jackpot_;
    Vec3 StartPos;  // of who has not come yet

    PSTEP_01 _nStage = PSTEP_01::STOP;
    float _fStageTime = 0, _fTime = 0;
    static inline int _nSec = 0;  // the second that was heard last: one tick is enough for all seats
    bool bSoundTimeover = false, _bShow_PassMark = false;

    Running moving_, fadingPad_, readyRoop, timer_, moneyChangeRoutine, cardNum_, pass_, penalty_;
};

#pragma once
#include "games/climbing/cards/card_manager.h"
#include "games/climbing/seats/card_count.h"
#include "games/climbing/seats/result_num.h"
#include "games/table/seat/seats.h"
#include "protocol/room/seats.h"

// clang-format off
enum class PSTEP {
    STOP, START_WAIT, DIVIDE, REG_TURN, FIRST_REG_WAIT, REG_WAIT, REG, PASS, SPREG, SPPASS, NEXT_WAIT, PATTERN_CLEAR,
    REJECT_WAIT, OPEN_WAIT, RESULT_WAIT, RESULT, SUN_CHOICE, STOP_WAIT
};
// clang-format on

// How long coins come or go, and how long after the amount they leave. Seconds.
struct CoinTime {
    float flight = 0, after = 0;
};

// A player's place at the table: his countdown and the marks of the hand. Seat 0 is the own one at the bottom, then
// come the right, the top and the left one.
class CardPlayer : public TableSeat {
public:
    explicit CardPlayer(int pos);

    // None or -1 where nobody is meant.
    static CardPlayer* At(int seat) { return static_cast<CardPlayer*>(Seats::At(seat)); }
    static CardPlayer* BySerial(int serial) { return static_cast<CardPlayer*>(Seats::BySerial(serial)); }
    static void Each(const std::function<void(CardPlayer&)>& call) {
        Seats::Each([&](TableSeat& seat) { call(static_cast<CardPlayer&>(seat)); });
    }
    static int FindIdxBySerial(int serial);
    static int FindIdxByID(const std::string& id);

    // The cards that it holds, and what they know of it.
    CardHand& Hand() const { return CardManager::Instance->hands[_nPos]; }
    bool IsMe() const override { return _nPos == 0; }
    bool Plays() const override { return Hand().bPlaying; }

    bool winner = false;
    USERSTATE_01 sitState = USERSTATE_01::US_NONE;
    int timeCnt = 0;  // turns that ran out since the last play

    Ref<ResultNum> resultNum;
    Ref<ViewCnt> viewCard;

    void PlayerStateSetting(int state) override;
    void enableReadyMark(bool on = true) { sprReady->object->SetActive(on); }

    // Milliseconds. Only REG_TURN and SUN_CHOICE count down; with `bReset` from when the last countdown began.
    void set_Stage(PSTEP nStage, float nTime = 0, bool bReset = false);
    // Ten times a second: the last seconds of a countdown are heard.
    void Process();
    // Blinks where the hand begins.
    void DisplaySun(float time, int count) { clock_->Blink(time, count); }
    void set_inGame() { set_Stage(PSTEP::START_WAIT); }

    void SetCardNumAlpha(bool crescendo, float time);
    bool is_PassMark() const { return _bShow_PassMark; }
    void set_PassMark(bool bPass);
    // Who keeps eleven cards or more pays for it.
    void set13Penalty(float delay);
    // Its cards close up around the seat, and the penalty lies down on the picture.
    void HandCollecting(float time = 0.3f);
    // A hand begins: all who were dealt cards play, and the others' close up.
    static void HideCard(float hideTime);
    // The result of the hand: its amount and why it is that much, and the money as it is afterwards, which counts
    // along with the coins.
    void set_Result(const zivized::RESULT& result, float delay, float RollingTime, CoinTime coins = {},
                    const std::string& why = {});
    // His moment, with the play that has won; his amount counts up by itself.
    void ShowVictory(float delay, float seconds);
    // What he has won or lost since he came, where the table shows it. Seconds.
    virtual void SetGapMoney(int64_t /*gap*/, float /*time*/, float /*delay*/) {}
    void AddJackpotResult(int64_t addMoney, float time) override { resultNum->ResultNumAdd(time, 0, addMoney, false); }
    // For the next hand.
    virtual void clear();

protected:
    void Build() override;
    void OnStart() override;
    std::string& Id() override { return Hand().szID; }
    bool ExitIsHeard() const override { return true; }
    // What he is heard to say.
    virtual void SayHello() {}
    virtual void SayLate() {}
    // The pictures of the marks that are words, in the player's language.
    virtual std::string ReadyMark() const = 0;
    virtual std::string PassMark() const = 0;
    // The clock of his turn has run out.
    virtual void OnTimeOver() {}

    const int _nPos;

private:
    void BuildMarks();
    void BlinkReady();

    bool CountsDown() const { return _nStage == PSTEP::REG_TURN || _nStage == PSTEP::SUN_CHOICE; }
    void CountCardNum(const HandChanged& changed);
    void GatherCards(float time);

    FIELD(Sprite, sprReady);
    FIELD(Sprite, spr_Pass);
    FIELD(Sprite, CardNum);
    FIELD(Sprite, Num10);
    FIELD(Sprite, Num1);
    FIELD(Sprite, spr13Penalty);

    PSTEP _nStage = PSTEP::STOP;
    float _fStageTime = 0, _fTime = 0;
    static inline int _nSec = 0;  // the second that was heard last: one tick is enough for all seats
    bool bSoundTimeover = false, _bShow_PassMark = false;

    Running readyRoop, cardNum_, pass_, penalty_;
};

// At a duel the middle is full of sums. The ribbon hangs where the own hand was, or below what is left of it.
class WinnerShow* AddDuelsWinner(Object* root);

// The seats of one game's table.
template <class Player>
struct PlayersOf {
    static inline std::array<Ref<Player>, ClimbingPositions::kSeats> players;
    static Player* FindBySerial(int serial) {
        const int seat = CardPlayer::FindIdxBySerial(serial);
        return seat < 0 ? nullptr : players[seat].get();
    }
};

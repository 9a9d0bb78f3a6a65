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

// Seconds from the first coin's start to the last one's landing, and from the amount's appearance to the first start.
struct CoinTime {
    float flight = 0, after = 0;
};

// A player's seat at the table, with the countdown and the marks of the hand. Seat 0 is at the bottom, followed by the
// right, the top and the left one.
class CardPlayer : public TableSeat {
public:
    explicit CardPlayer(int pos);

    // Looking up an unknown seat returns null or -1.
    static CardPlayer* At(int seat) { return static_cast<CardPlayer*>(Seats::At(seat)); }
    static CardPlayer* BySerial(int serial) { return static_cast<CardPlayer*>(Seats::BySerial(serial)); }
    static void Each(const std::function<void(CardPlayer&)>& call) {
        Seats::Each([&](TableSeat& seat) { call(static_cast<CardPlayer&>(seat)); });
    }
    static int FindIdxBySerial(int serial);
    static int FindIdxByID(const std::string& id);

    CardHand& Hand() const { return CardManager::Instance->hands[_nPos]; }
    bool IsMe() const override { return _nPos == 0; }
    bool Plays() const override { return Hand().bPlaying; }

    bool winner = false;
    USERSTATE_01 sitState = USERSTATE_01::US_NONE;
    int timeCnt = 0;  // turns that ran out since the seat's last play

    Ref<ResultNum> resultNum;
    Ref<ViewCnt> viewCard;

    void PlayerStateSetting(int state) override;
    void enableReadyMark(bool on = true) { sprReady->object->SetActive(on); }

    // `nTime` is in milliseconds. Only REG_TURN and SUN_CHOICE count down; with `bReset` the ticking still counts from
    // the start of the last countdown.
    void set_Stage(PSTEP nStage, float nTime = 0, bool bReset = false);
    // Ticks in the last seconds of the player's countdown, and counts a turn that has run out.
    void Process();
    // Makes the seat's frame blink, because it leads the hand.
    void DisplaySun(float time, int count) { clock_->Blink(time, count); }
    void set_inGame() { set_Stage(PSTEP::START_WAIT); }

    void SetCardNumAlpha(bool crescendo, float time);
    bool is_PassMark() const { return _bShow_PassMark; }
    void set_PassMark(bool bPass);
    // Shows the penalty for having 11 or more cards left.
    void set13Penalty(float delay);
    // Gathers the seat's cards in a pile, and moves the penalty onto the photo.
    void HandCollecting(float time = 0.3f);
    // Marks everybody who holds cards as playing, and gathers the other players' cards in piles.
    static void HideCard(float hideTime);
    // Shows the result of the hand: the amount, and with `why` the reason for it. The money counts to its new amount
    // along with the coins.
    void set_Result(const zivized::RESULT& result, float delay, float RollingTime, CoinTime coins = {},
                    const std::string& why = {});
    // Celebrates the seat's player as the winner, together with the last play if the seat's hand is empty.
    // The amount is shown by set_Result.
    void ShowVictory(float delay, float seconds);
    // Shows what the seat's player has won or lost since coming to the table, if the seat has a display for that. Times
    // are in seconds.
    virtual void SetGapMoney(int64_t /*gap*/, float /*time*/, float /*delay*/) {}
    void AddJackpotResult(int64_t addMoney, float time) override { resultNum->ResultNumAdd(time, 0, addMoney, false); }
    // Clears the seat for the next hand.
    virtual void clear();

protected:
    void Build() override;
    void OnStart() override;
    std::string& Id() override { return Hand().szID; }
    bool ExitIsHeard() const override { return true; }
    // Play the voice of the seat's player.
    virtual void SayHello() {}
    virtual void SayLate() {}
    // Return the sprite names of the marks that are words, in the player's language.
    virtual std::string ReadyMark() const = 0;
    virtual std::string PassMark() const = 0;
    // Called when the time for the turn has run out.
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
    static inline int _nSec = 0;  // the remaining second that was handled last; only one seat handles each
    bool bSoundTimeover = false, _bShow_PassMark = false;

    Running readyRoop, cardNum_, pass_, penalty_;
};

// Adds the show of a duel's winner. Its ribbon keeps clear of the sums in the middle of the table.
class WinnerShow* AddDuelsWinner(Object* root);

// The table's seats, as objects of the game's own class.
template <class Player>
struct PlayersOf {
    static inline std::array<Ref<Player>, ClimbingPositions::kSeats> players;
    static Player* FindBySerial(int serial) {
        const int seat = CardPlayer::FindIdxBySerial(serial);
        return seat < 0 ? nullptr : players[seat].get();
    }
};

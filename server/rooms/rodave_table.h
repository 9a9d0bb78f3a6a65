#pragma once
#include <optional>

#include "protocol/room/steps.h"
#include "server/rooms/practice_table.h"
#include "server/rooms/rodave_hand.h"

// Runs a table of Rodave99 (servers 97 and 39) with five or seven seats. These rare events can be wished for:
//   "watcher", "refuse seat", "stand up", "cut below", "cut above", "no cut", "everybody folds", "all in",
//   "equal scores", "other pairs", "short ante", "away", "jackpot preview", "jackpot open", "jackpot move",
//   "jackpot win", "drop at STEP"
class RodaveTable : public PracticeTableOf<97> {
public:
    RodaveTable(PracticeServer& server, Player& player, const S_CONNECT_INFO<97>& info);
    void Receive(int id, ByteBuffer& body) override;
    void Leave() override;

private:
    static constexpr int kWatcherSerial = 12;
    enum class Stage {
        kAntes,
        kShuffle,
        kDeal,
        kFirstBets,
        kFourth,
        kLastBets,
        kPairs,
        kOpen,
        kWin,
        kOthers,
        kLast,
        kEnd
    };

    asio::awaitable<void> Course() override;
    asio::awaitable<void> Play();
    asio::awaitable<void> Shuffle();
    asio::awaitable<void> Bets(GAME_STEP_RODAVE99 step, Stage next);
    asio::awaitable<void> Turn(GAME_STEP_RODAVE99 step);
    void BeginHand();

    bool InHand() const override;
    bool CountsHand() const override { return hand_ && IsSeated() && hand_->chairs[ownSeat_].plays; }
    int Serial(int seat) const override { return seat == Chairs() ? kWatcherSerial : seat; }
    int Chairs() const { return Seats() - 1; }  // the last of the seats is the watcher's
    bool IsSeated() const { return ownSeat_ < Chairs(); }
    // Whether the player is to leave the seat, at the latest after the hand.
    bool IsLeavingSeat() const { return leaving_ || standing_; }
    const char* HowHeStandsUp() const;
    int64_t Purse(int seat) const override { return MoneyOf(seat).stHAVEMONEY; }
    CHAIR<97> ChairOf(int seat) const override;
    stUSERMONEY MoneyOf(int seat) const;

    void EnterRoom() override;
    void SendChairs() override;
    void SendState() override;
    void SendStep(GAME_STEP_RODAVE99 step, bool end = false, int serial = kNoSeat, int ms = 0);
    void SendButtons(bool turn);
    void ReviewBooking();
    void SendBet(int seat, BTN_IDX_RODAVE99 action, int64_t money);
    void SendResult();
    void SendHistory();
    int PayJackpot(int winner) override;
    std::vector<int> Winners() const;
    List<st39_DIVIDEDATA> Hands() const;
    st39_DIVIDEDATA HandOf(int seat, bool open) const;

    void SitDown(int chair);
    void StandUp();
    void Move(int to, USERSTATE state);
    void Arrange(const List<stBONE>& bones);
    BTN_IDX_RODAVE99 Decide(int chair);

    std::unique_ptr<RodaveHand> hand_;
    Stage stage_ = Stage::kAntes;
    GAME_STEP_RODAVE99 step_ = GAME_STEP_RODAVE99::IS_STOP;
    int dealer_ = 0;
    std::optional<BTN_IDX_RODAVE99> asked_, booked_;
    int64_t bookedAt_ = 0;  // price of a call when `booked_` was set
    std::optional<S_39_REQ_SHUFFLEDONE> cut_;
    bool shuffles_ = false, auto_ = false, standing_ = false, allFold_ = false, allIn_ = false, allCall_ = false;
};

#pragma once
#include <optional>

#include "protocol/room/steps.h"
#include "server/rooms/holdem_hand.h"
#include "server/rooms/tournament.h"

// Runs a table of hold'em (server 38). Except in tournaments, the player comes in as a watcher and chooses a free seat.
// These rare events can be wished for:
//   "tournament", "refuse seat", "stand up", "everybody folds", "all in", "split pot",
//   "jackpot preview", "jackpot open", "jackpot move", "jackpot win", "drop at STEP"
class HoldemRoom : public TournamentTable<38> {
public:
    HoldemRoom(PracticeServer& server, Player& player, const S_CONNECT_INFO<38>& info);
    void Receive(int id, ByteBuffer& body) override;
    void Dropped() override;
    void Leave() override;

private:
    static constexpr int kChairs = 9, kWatcher = kChairs, kWatcherSerial = 100;
    enum class Stage {
        kBlinds,
        kGatherBlinds,
        kDeal,
        kPeek,
        kBet,
        kGather,
        kOpen,
        kShow,
        kWin,
        kPay,
        kWinSide,
        kPaySide,
        kJackpot,
        kLast,
        kEnd
    };

    asio::awaitable<void> Course() override;
    asio::awaitable<void> Play();
    asio::awaitable<void> Turn();
    asio::awaitable<void> Peek();
    void BeginHand();
    void EndHand();

    bool InHand() const override;
    // In the last hand of a tournament, the player can't leave at once even after a fold, because they may still win
    // the tournament.
    bool MayGo() const override { return !InHand() && !(hand_ && IsSeated() && IsLastHand()); }
    bool CountsHand() const override { return !IsTournament() && hand_ && IsSeated() && hand_->chairs[ownSeat_].plays; }
    int Places() const override { return kChairs; }
    void BeginWith(int seat) override { button_ = seat + 1; }
    void PutOut(int seat) override;
    int Serial(int seat) const override { return seat == kWatcher ? kWatcherSerial : seat; }
    void EnterRoom() override;
    void SendChairs() override;
    void SendState() override;
    void SendStep(GAME_STEP_03 step, int ms = 0);
    CHAIR<38> ChairOf(int seat) const override;
    bool IsSeated() const { return ownSeat_ != kWatcher; }
    bool MaySitDown(int chair) const;
    // Whether the player is about to leave the seat. False in a tournament, where the hand is played to its end.
    bool IsLeavingSeat() const { return !IsTournament() && (leaving_ || standing_); }
    bool IsAuto() const { return auto_.nAUTOSTATE == 1; }
    // Whether auto play has to stop, because the player wants to keep the gold that is left.
    bool IsDownToKeep() const;
    // Returns how much is added to the player's chips when they run low, or 0.
    int64_t Refill() const;

    void SendBuyIn(int chair);
    void SitDown(const S_38_REQ_BUYINSET& wanted);
    void StandUp();
    void CountOwnHand() override;
    void Move();
    void SendBlinds();
    void SendDeal();
    void SendTurn();
    void SendBooking();
    void ReviewBooking();
    void EndBooking();
    void SendBet(int chair, int64_t money);
    void SendBoard(bool opens);
    void SendOwnHand();
    void SendShowdown();
    int SendPot(bool side);
    void SendLast();
    void PayOut();
    // These two return how many milliseconds to pause afterwards.
    int SendWinners(bool side);
    int PayJackpot(int winner) override;
    std::vector<int> Winners() const;
    int Worth(int chair) const;
    bool Folds(int worth);
    std::pair<BTN_IDX_03, int64_t> Decide(int chair);

    std::unique_ptr<HoldemHand> hand_;
    Stage stage_ = Stage::kBlinds;
    GAME_STEP_03 step_ = GAME_STEP_03::IS_STOP;
    int round_ = 0, button_ = 0;
    bool entered_ = false, peeked_ = false, standing_ = false;
    S_38_REQ_AUTOSET auto_;                   // whether the computer plays for the player, and how
    BTN_IDX_03 allDo_ = BTN_IDX_03::BTN_MAX;  // the action wished for the computer's turns in this hand, or BTN_MAX
    int buyInPer_ = 50;
    int64_t autoBuyIn_ = 0;  // how much the player's chips are refilled to when they run low, or 0
    std::optional<std::pair<BTN_IDX_03, int64_t>> asked_;
    BTN_IDX_03 booked_ = BTN_IDX_03::BTN_MAX;
    int64_t bookedAt_ = 0;  // price of a call when `booked_` was set
};

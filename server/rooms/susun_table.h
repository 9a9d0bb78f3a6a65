#pragma once
#include "protocol/room/steps.h"
#include "protocol/room/susun.h"
#include "server/rooms/practice_table.h"
#include "server/rooms/susun_hand.h"

// The course of Susun in messages (server 36), for two to four seats. Rare things happen when they are wished for:
//   "foul", "all foul", "dragon", "six pairs", "three straights", "three flushes", "scoop", "scooped",
//   "auto twice", "away", "room change", "jackpot preview", "jackpot open", "jackpot move", "jackpot win",
//   "drop at STEP"
class SusunTable36 : public PracticeTableOf<36> {
public:
    SusunTable36(PracticeServer& server, Player& player, const S_CONNECT_INFO<36>& info);
    void Receive(int id, ByteBuffer& body) override;

private:
    using Won = std::vector<std::vector<int>>;

    asio::awaitable<void> Course() override;
    asio::awaitable<void> Deal();
    asio::awaitable<void> Make();
    asio::awaitable<void> Reveal();
    asio::awaitable<void> PaySpecials();
    asio::awaitable<void> Compare(int part, GAME_STEP_05 step);
    asio::awaitable<void> PayScoops();
    asio::awaitable<void> End();

    bool InHand() const override { return hand_ != nullptr; }
    void SendState() override;
    void SendStep(GAME_STEP_05 step);
    void SendArrangement();
    void SetAuto(bool on);
    void Confirm(int seat);
    std::vector<SusunHand::Cards> DealAsWished();
    void Book(GAME_STEP_05 step, const Won& won);
    // A part of the showdown as every player sees it; part 0 pays the special hands.
    R_36_RESULTPART Tell(GAME_STEP_05 step, int part, const Won& won) const;
    int PayJackpot();

    std::unique_ptr<SusunHand> hand_;
    GAME_STEP_05 step_ = GAME_STEP_05::IS_STOP;  // where the course goes on
    std::set<GAME_STEP_05> booked_;
    Clock::time_point makeUntil_;
    std::vector<int64_t> total_, gap_;  // won in this hand, and since everybody came
    bool auto_ = false, foul_ = false, allFoul_ = false;
    bool reported_ = false;  // the player's client has sent how the cards lie at last
    int64_t jackpot_;
    int jackpotAt_ = -1;
};

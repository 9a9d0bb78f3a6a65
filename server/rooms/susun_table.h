#pragma once
#include "protocol/room/steps.h"
#include "protocol/room/susun.h"
#include "server/rooms/susun_showdown.h"
#include "server/rooms/tournament.h"

// Runs a table of Susun (server 36) for two to four players. These rare events can be wished for:
//   "tournament", "foul", "all foul", "dragon", "six pairs", "three straights", "three flushes", "scoop", "scooped",
//   "auto twice", "away", "room change", "jackpot preview", "jackpot open", "jackpot move", "jackpot win",
//   "drop at STEP"
class SusunTable36 : public TournamentTable<36> {
public:
    SusunTable36(PracticeServer& server, Player& player, const S_CONNECT_INFO<36>& info);
    void Receive(int id, ByteBuffer& body) override;

private:
    asio::awaitable<void> Course() override;
    asio::awaitable<void> Deal();
    asio::awaitable<void> Make();
    asio::awaitable<void> Reveal();
    asio::awaitable<void> AwaitCards();
    asio::awaitable<void> Compare();
    asio::awaitable<void> End();

    bool InHand() const override { return hand_ != nullptr; }
    void SendState() override;
    int Serial(int seat) const override { return chairs_[seat]; }
    bool IsHidden(int seat) const override { return IsGathering() && seat != ownSeat_; }
    void BeginWith(int /*seat*/) override {}
    void CloseUp();
    void SendStep(GAME_STEP_05 step);
    void SendArrangement();
    void SetAuto(bool on);
    void SendAway();
    void Confirm(int seat);
    std::vector<SusunHand::Cards> DealAsWished();
    // Sends a step of the showdown, and takes over the money that it moved.
    template <class Message>
    void Tell(const Message& message);
    std::vector<int> Winners() const;
    int PayJackpot(int winner) override;

    std::vector<int> chairs_;  // the number by which the client knows each seat
    std::unique_ptr<SusunHand> hand_;
    std::unique_ptr<SusunShowdown> showdown_;
    GAME_STEP_05 step_ = GAME_STEP_05::IS_STOP;  // the current step, from which `Course` continues
    Clock::time_point makeUntil_;
    bool auto_ = false, foul_ = false, allFoul_ = false;
    bool asks_ = false;      // whether the question about keeping auto play is still open
    bool reported_ = false;  // in step IS_CARDINFO: whether the order of the player's cards is final
};

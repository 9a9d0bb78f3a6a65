#pragma once
#include "protocol/room/steps.h"
#include "server/rooms/domino_hand.h"
#include "server/rooms/turn_table.h"

// Runs a table of dominoes for two to four players, by any of the four rules. These rare events can be wished for:
//   "tournament", "refuse play", "pass", "empty deck", "blocked game", "mission 1" to "mission 6", "room change",
//   "away", "jackpot preview", "jackpot open", "jackpot move", "jackpot win", "drop at STEP"
class DominoTable : public TurnTable<37, TournamentTable> {
public:
    DominoTable(PracticeServer& server, Player& player, const S_CONNECT_INFO<37>& info);
    void Receive(int id, ByteBuffer& body) override;

private:
    using Play = DominoHand::Play;

    asio::awaitable<void> Course() override;
    asio::awaitable<void> DrawForLead();
    asio::awaitable<void> Deal();
    asio::awaitable<void> Turn();
    asio::awaitable<std::optional<Play>> AskPlayer(Clock::time_point until);
    asio::awaitable<void> End();

    bool InHand() const override { return hand_ != nullptr; }
    void SendState() override;
    int Serial(int seat) const override { return chairs_[seat]; }
    bool IsHidden(int seat) const override { return IsGathering() && seat != ownSeat_; }
    void BeginWith(int seat) override { lead_ = seat; }
    void CloseUp();
    void SendStep(GAME_STEP_37 step, int ms = 0);
    void ShowPick(int seat, int place) override;
    void RefusePick() override;
    // These return how many milliseconds to pause afterwards.
    int SendDeal();
    int Register(const Play& play);
    int DrawOrPass();
    int PayForPass(int payer);
    int SendOpenHands();
    int SendResult(int winner);
    int PayJackpot(int winner) override;

    std::vector<int> chairs_;  // the number by which the client knows each seat
    std::unique_ptr<DominoHand> hand_;
    std::vector<int64_t> won_;  // each seat's win or loss in this hand; empty until the hand is settled
    int lead_ = -1;             // the seat that leads this hand or the next one; -1: still to be drawn
    List<st37_BONE> row_;       // the bones from which everybody picks one to decide who leads

    bool asking_ = false;        // whether the table waits for the player's play
    std::optional<Play> asked_;  // the play that the player has sent
};

#pragma once
#include "protocol/room/steps.h"
#include "server/rooms/turn_table.h"
#include "server/rooms/zivized_hand.h"

// Runs a table of Zivized for four players (server 41) or of the duel (server 40). The settings can make server 41 a
// table of Tien Len for two. These rare events can be wished for:
//   "refuse play", "two down", "tie", "room change", "away", "held two", "join in mid-hand",
//   "straight 13", "straight 13 flush", "two special hands", "mission 1" to "mission 9",
//   "jackpot preview", "jackpot open", "jackpot move", "jackpot win", "system jackpot", "drop at STEP"
template <int Server>
class ZivizedTable : public TurnTable<Server, PracticeTableOf> {
public:
    ZivizedTable(PracticeServer& server, Player& player, const S_CONNECT_INFO<Server>& info);
    void Receive(int id, ByteBuffer& body) override;

private:
    using Base = TurnTable<Server, PracticeTableOf>;
    using Base::ante_, Base::ownSeat_, Base::people_, Base::random_, Base::server_;
    using Base::auto_, Base::kChoose, Base::kMostMissed, Base::missed_, Base::picks_;
    using Base::Await, Base::Pause, Base::Seats, Base::Send, Base::SendAway, Base::User, Base::Wake;
    using typename Base::Clock;
    static constexpr bool kDuel = Server == 40;
    bool IsSolo() const { return kind_ == ZivizedKind::kSolo; }

    asio::awaitable<void> Course() override;
    asio::awaitable<void> DrawForLead();
    asio::awaitable<void> Deal();
    asio::awaitable<void> Turn();
    asio::awaitable<std::optional<CardList>> AskPlayer(Clock::time_point until);
    asio::awaitable<void> End();
    asio::awaitable<void> CountPenalties(int cards, int points);

    bool InHand() const override { return hand_ != nullptr; }
    std::string Guide() const override;
    void SendState() override;
    void SendStep(GAME_STEP_ZIVIZED step, int ms = 0);
    void SendDeal();
    void SendMission();
    void ShowPick(int seat, int place) override;
    void RefusePick() override;
    int Register(const CardList& cards);  // returns how many milliseconds the client takes to show it
    int PlayPass();
    int SendSpecialHands();
    int SendOpenHands();
    int SendSoloHands();
    void SendResult(const std::vector<int>& ranks);
    int PayJackpot(int winner) override;
    int PaySystemJackpot(int winner);
    template <class Message>
    int Pay(Message won, int winner);

    void JoinInMidHand();
    void Book(int seat, int64_t won) { people_[seat].money += won, people_[seat].gap += won; }

    const ZivizedKind kind_;
    const int language_;
    bool keepsTwos_ = false;  // whether the opponents pass whenever they can in this hand, to keep their twos
    std::unique_ptr<ZivizedHand> hand_;
    std::vector<int64_t> won_;  // each seat's win or loss in this hand; empty until the hand is settled
    int lead_ = -1;             // the seat that leads this hand or the next one; -1: still to be drawn
    CardList row_;              // the cards from which everybody picks one to decide who leads

    bool asking_ = false;            // whether the table waits for the player's play
    std::optional<CardList> asked_;  // the play that the player has sent; without cards it is a pass
};

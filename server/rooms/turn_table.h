#pragma once
#include "server/rooms/tournament.h"

// A table where players take turns. They can draw for who begins, and use auto play.
template <int Server, template <int> class Table>
class TurnTable : public Table<Server> {
    using Base = Table<Server>;

public:
    using Base::Base;
    void Receive(int id, ByteBuffer& body) override;

protected:
    static constexpr int kChoose = 15'000;  // milliseconds

    // Lets every player pick a place in the row of face-down cards or bones that the caller has just sent. The row
    // takes `appears` milliseconds to appear.
    asio::awaitable<void> TakePlaces(int places, int appears);
    virtual void ShowPick(int seat, int place) = 0;
    virtual void RefusePick() = 0;
    void AskForPlace(int place);

    void SetAuto(bool on);
    // Switches auto play on, and asks whether the player wants to keep it.
    void SendAway();
    // If auto play is on, tells a player who comes back, and repeats an open question about it.
    void SendAuto();

    std::vector<int> picks_;  // the places taken, by seat; -1 for none
    bool auto_ = false;

private:
    void Take(int seat, int place);

    int wanted_ = -1;    // the place that the player asks for
    bool asks_ = false;  // whether the question about keeping auto play is still open
};

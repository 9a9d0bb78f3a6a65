#pragma once
#include "server/rooms/tournament.h"

// A table where everybody plays in turn: it draws for who begins, and plays on for a player who is away.
template <int Server, template <int> class Table>
class TurnTable : public Table<Server> {
    using Base = Table<Server>;

public:
    using Base::Base;
    void Receive(int id, ByteBuffer& body) override;

protected:
    static constexpr int kChoose = 15'000;  // milliseconds

    // Everybody takes a place of a row that lies face down, and takes so many milliseconds to appear. Who has not when
    // the time is up gets one.
    asio::awaitable<void> TakePlaces(int places, int appears);
    virtual void ShowPick(int seat, int place) = 0;
    virtual void RefusePick() = 0;
    void AskForPlace(int place);

    void SetAuto(bool on);
    // The computer plays on until the player says that he is there.
    void SendAway();
    // To a player who comes back: whether the computer plays, and the question that is still unanswered.
    void SendAuto();

    std::vector<int> picks_;  // the places taken, by seat; -1 for none
    bool auto_ = false;

private:
    void Take(int seat, int place);

    int wanted_ = -1;    // the place that the player asks for
    bool asks_ = false;  // whether the player wants to keep auto play, until the answer
};

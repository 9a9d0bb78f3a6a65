/*
 * Lets the seats of a table choose their places and keeps the state of auto play. TakePlaces waits
 * in a loop, while AskForPlace and SetAuto change wanted_ or auto_ and wake it to look again.
 * SendAway switches auto play on and leaves a question open in asks_, which blocks one kind of
 * request until SetAuto closes it.
 */
#include "server/rooms/turn_table.h"

#include <asio/use_awaitable.hpp>

template <int Server, template <int> class Table>
void TurnTable<Server, Table>::Receive(int id, ByteBuffer& body) {
    switch (id) {
        case S_REQ_AUTOSET<Server>::id:
            // Ignored while the question about keeping auto play is open, because a client may send this when its table
            // opens.
            if (!asks_) SetAuto(Parse<S_REQ_AUTOSET<Server>>(body).nAUTOSTATE == 1);
            return;
        case S_REQ_AFKOFF<Server>::id:
            this->Send(R_AFK<Server>{0});
            return SetAuto(Parse<S_REQ_AFKOFF<Server>>(body).nONAUTO == 1);
        default:
            return Base::Receive(id, body);
    }
}

// Seats with -1 in picks_ still have to choose; others are shown again, so an interrupted choice
// can continue. There must be at least as many places as seats, or the search for a free one
// wouldn't end.
template <int Server, template <int> class Table>
asio::awaitable<void> TurnTable<Server, Table>::TakePlaces(int places, int appears) {
    using Clock = Base::Clock;
    const int own = this->ownSeat_;
    wanted_ = -1;
    co_await this->Pause(appears);
    for (int seat = 0; seat < this->Seats(); ++seat)
        if (picks_[seat] >= 0) ShowPick(seat, picks_[seat]);

    const auto taken = [this](int place) { return std::ranges::count(picks_, place) > 0; };
    const auto until = Clock::now() + std::chrono::milliseconds(kChoose);
    auto next = Clock::now() + this->server_.Hurried(900);
    while (const auto left = std::ranges::count(picks_, -1)) {
        const bool ownLeft = picks_[own] < 0, onlyOwn = ownLeft && left == 1;
        // Opponents choose at short intervals. The player has until the full time ends, unless
        // auto play is on.
        const auto due = onlyOwn && !auto_ ? until : next;
        co_await this->Await(due);
        if (const int wanted = std::exchange(wanted_, -1); wanted >= 0 && ownLeft) {
            wanted < places && !taken(wanted) ? Take(own, wanted) : RefusePick();
            continue;
        }
        // Woken early, for example by SetAuto: due is worked out again.
        if (Clock::now() < due) continue;
        // Finds the lowest seat without a place, passing over the player until nobody else is
        // left.
        int seat = 0;
        while (picks_[seat] >= 0 || (seat == own && !onlyOwn)) ++seat;
        // Starts at random and goes round to the next free place: of 5 places with 4 and 0 taken,
        // a start at 4 gives 1.
        int place = static_cast<int>(this->random_() % places);
        while (taken(place)) place = (place + 1) % places;
        Take(seat, place);
        next = Clock::now() + this->server_.Hurried(700);
    }
}

template <int Server, template <int> class Table>
void TurnTable<Server, Table>::Take(int seat, int place) {
    picks_[seat] = place;
    ShowPick(seat, place);
}

template <int Server, template <int> class Table>
void TurnTable<Server, Table>::AskForPlace(int place) {
    wanted_ = place;
    this->Wake();
}

template <int Server, template <int> class Table>
void TurnTable<Server, Table>::SetAuto(bool on) {
    auto_ = on;
    asks_ = false;
    this->missed_ = 0;
    this->Send(R_AUTOSET<Server>{.nISAUTO = on});
    this->Wake();
}

template <int Server, template <int> class Table>
void TurnTable<Server, Table>::SendAway() {
    SetAuto(true);
    // Must follow SetAuto, which clears asks_.
    asks_ = true;
    this->Send(R_AFK<Server>{1});
}

template <int Server, template <int> class Table>
void TurnTable<Server, Table>::SendAuto() {
    if (auto_) this->Send(R_AUTOSET<Server>{.nISAUTO = 1});
    if (asks_) this->Send(R_AFK<Server>{1});
}

template class TurnTable<37, TournamentTable>;
template class TurnTable<40, PracticeTableOf>;
template class TurnTable<41, PracticeTableOf>;

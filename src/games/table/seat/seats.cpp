/*
 * Keeps the table's seats in one shared list, indexed by their place on the screen, and finds them
 * by place, server number or player. Places without a seat hold null, which the searches and Each
 * skip. A search that finds nothing returns null.
 */
#include "games/table/seat/seats.h"

namespace {

template <class Is>
TableSeat* Find(const std::vector<Ref<TableSeat>>& seats, Is is) {
    for (const auto& seat : seats)
        if (seat && is(*seat)) return seat.get();
    return nullptr;
}

}  // namespace

void Seats::Set(size_t place, TableSeat* seat) {
    // Grows the list as needed, so seats may come in any order; `place` must not be negative.
    if (seats_.size() <= place) seats_.resize(place + 1);
    seats_[place] = seat;
}

TableSeat* Seats::At(int place) {
    return place >= 0 && place < static_cast<int>(seats_.size()) ? seats_[place].get() : nullptr;
}

TableSeat* Seats::BySerial(int serial) {
    if (serial < 0 || serial == kNoSeat) return nullptr;
    return Find(seats_, [=](const TableSeat& seat) { return seat.nSERIAL == serial; });
}

TableSeat* Seats::ByID(const std::string& id) {
    // Free seats have an empty id, so without this check an empty one would find the first of
    // them.
    return id.empty() ? nullptr : Find(seats_, [&](const TableSeat& seat) { return seat.szID() == id; });
}

int Seats::IndexOf(const TableSeat& seat) {
    // Compares addresses, so only this very seat matches, not one with equal contents.
    const auto found = std::ranges::find(seats_, &seat, [](const auto& one) { return one.get(); });
    return found == seats_.end() ? -1 : static_cast<int>(found - seats_.begin());
}

TableSeat* Seats::Own() {
    return Find(seats_, [](const TableSeat& seat) { return seat.IsMe(); });
}

std::string Seats::OwnID() {
    const TableSeat* own = Own();
    return own ? own->szID() : "";
}

void Seats::Each(const std::function<void(TableSeat&)>& call) {
    // `call` must not use Set with a new place, because growing the list would break this loop.
    for (const auto& seat : seats_)
        if (seat) call(*seat);
}

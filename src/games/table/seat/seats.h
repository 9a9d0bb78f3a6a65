#pragma once
#include "games/table/seat/table_seat.h"

// The seats of the open table by their places on the screen. The player sits at place 0, unless they only watch.
// Looking up an empty id, or the server's number for "no seat", returns null.
class Seats {
public:
    static void Set(size_t place, TableSeat* seat);
    static TableSeat* At(int place);
    static TableSeat* BySerial(int serial);
    static TableSeat* ByID(const std::string& id);
    static int IndexOf(const TableSeat& seat);  // -1 if the table doesn't have that seat
    static TableSeat* Own();                    // may be null for a watcher
    static std::string OwnID();
    static void Each(const std::function<void(TableSeat&)>& call);

private:
    static inline std::vector<Ref<TableSeat>> seats_;
};

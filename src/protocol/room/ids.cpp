/*
 * Finds a message's name by a linear search through a table built at compile time from ROOM_IDS.
 */
#include "protocol/room/ids.h"

#include <algorithm>
#include <iterator>

std::string_view RoomMessageName(int id) {
    struct Named {
        int id;
        std::string_view name;
    };
#define ROOM_NAMED(dir, server, kind, n) {server * 10000 + n, #dir "_" #server "_" #kind},
    static constexpr Named kNames[] = {ROOM_IDS(ROOM_NAMED)};
    // The first match wins, so 370137 gives "R_37_CHAIRSTATE", which DOMINO_IDS lists before the
    // other two.
    const auto* found = std::ranges::find(kNames, id, &Named::id);
    return found == std::end(kNames) ? std::string_view() : found->name;
}

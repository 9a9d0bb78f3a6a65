#pragma once
#include "protocol/room/ids.h"
#include "protocol/wire/wire.h"

// The room servers speak variants of one protocol. A message that several of them share is a template whose parameter
// is the server's number; a field that only some of them have is declared as Only<...>.

struct Absent {
    WIRE()
};
template <bool Sent, class Field>
using Only = std::conditional_t<Sent, Field, Absent>;

// Declare a message's id and its fields. Messages of server 97 also carry the game's code.
#define ANSWER(server, kind, ...)                    \
    static constexpr int id = RoomIds<server>::kind; \
    Only<server == 97, Str> szGAMECODE;              \
    WIRE(szGAMECODE __VA_OPT__(, ) __VA_ARGS__)

#define ROOM_REQUEST(server, kind, ...)              \
    static constexpr int id = RoomIds<server>::kind; \
    Only<server == 97, Str> szGAMECODE;              \
    REQUEST(szGAMECODE __VA_OPT__(, ) __VA_ARGS__)

// clang-format off
// Give a shared message its name on one server, or on all. ON_ALL skips Rodave99 (39), which uses those of server 97.
#define ON_SERVER(server, dir, kind) using dir##_##server##_##kind = dir##_##kind<server>;
#define ON_ALL(dir, kind)                                                          \
    ON_SERVER(36, dir, kind) ON_SERVER(37, dir, kind) ON_SERVER(38, dir, kind)     \
    ON_SERVER(40, dir, kind) ON_SERVER(41, dir, kind) ON_SERVER(97, dir, kind)

// The same for a record. The names of server 97's records have no number.
#define RECORD_ON(server, kind) using st##server##_##kind = st##kind;
#define RECORD_ON_ALL(kind) \
    RECORD_ON(36, kind) RECORD_ON(37, kind) RECORD_ON(38, kind) RECORD_ON(40, kind) RECORD_ON(41, kind)
// clang-format on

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
// The servers that have the shared messages under numbers of their own. Rodave99 (39) uses those of server 97.
#define GAME_SERVERS(X, ...) \
    X(36 __VA_OPT__(,) __VA_ARGS__) X(37 __VA_OPT__(,) __VA_ARGS__) X(38 __VA_OPT__(,) __VA_ARGS__) \
    X(40 __VA_OPT__(,) __VA_ARGS__) X(41 __VA_OPT__(,) __VA_ARGS__) X(97 __VA_OPT__(,) __VA_ARGS__)

// Give a shared message its name on one server, or on all.
#define ON_SERVER(server, dir, kind) using dir##_##server##_##kind = dir##_##kind<server>;
#define ON_ALL(dir, kind) GAME_SERVERS(ON_SERVER, dir, kind)

// The same for a record, which can also be used without a number.
#define RECORD_ON(server, kind) using st##server##_##kind = st##kind;
#define RECORD_ON_ALL(kind) GAME_SERVERS(RECORD_ON, kind)
// clang-format on

// Calls `use` for each server with shared messages: ForEachServer([]<int Server>() { ... });
template <class Use>
void ForEachServer(Use use) {
#define USE(server) use.template operator()<server>();
    GAME_SERVERS(USE)
#undef USE
}

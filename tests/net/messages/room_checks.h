#pragma once
#include "protocol/room/jackpot.h"
#include "protocol/room/seats.h"
#include "protocol/room/session.h"
#include "protocol/room/social.h"
#include "protocol/room/steps.h"
#include "protocol/room/tournament.h"
#include "tests/net/message_checks.h"

#define ROOM_ID(dir, server, kind, n) static_assert(dir##_##server##_##kind::id == server * 10000 + n);
#define ROOM_EACH(dir, server, kind, n) f.template operator()<dir##_##server##_##kind>();
// Tests the messages in a room server's list of ids, and checks that each has the number from that list.
#define CHECK_ROOM_MESSAGES(Name, IDS)                \
    IDS(ROOM_ID)                                      \
    struct Name {                                     \
        static void Each(auto&& f) { IDS(ROOM_EACH) } \
    };                                                \
    CHECK_MESSAGES(Name)

namespace samples {

inline const stINT64 money = 300'000'005;
inline const stUSERMONEY balance{money, -100'000'002};
inline const stLEVEL level{7, 1, 2, 3, 1};
inline const List<stTIME> times{{2, 500}};
inline const List<stBUTTONSET> buttons{{11, 1, "b", money}};
inline const List<stCARD> cards{{1, 4}, {13, 1}};

}  // namespace samples

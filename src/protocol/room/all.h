/*
 * Gathers the room message headers and turns the ROOM_IDS table into one type list, RoomMessages.
 */
#pragma once
#include "protocol/room/domino.h"
#include "protocol/room/holdem.h"
#include "protocol/room/jackpot.h"
#include "protocol/room/rodave99.h"
#include "protocol/room/session.h"
#include "protocol/room/social.h"
#include "protocol/room/susun.h"
#include "protocol/room/tournament.h"
#include "protocol/room/zivized.h"
#include "protocol/types.h"

// Every entry brings its own leading comma, so the list needs something before it: void,
// R_37_DIVIDE, S_37_BONEREG becomes Types<R_37_DIVIDE, S_37_BONEREG> once TypesAfter drops the
// void.
#define ROOM_NEXT(dir, server, kind, n) , dir##_##server##_##kind
template <class, class... Message>
using TypesAfter = Types<Message...>;
// Every message of the room servers.
struct RoomMessages : TypesAfter<void ROOM_IDS(ROOM_NEXT)> {};
#undef ROOM_NEXT

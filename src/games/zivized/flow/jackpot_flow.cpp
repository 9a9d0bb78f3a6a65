/*
 * The constructor leaves the handlers unnamed and registers nothing with them itself.
 */
#include "games/zivized/flow/jackpot_flow.h"

JackpotFlow_01::JackpotFlow_01(PacketHandlers&) {}

#include "games/zivized/flow/play_flow.h"

PlayFlow_01::PlayFlow_01(PacketHandlers&) {}

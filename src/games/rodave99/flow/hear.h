#pragma once
#include "games/table/room/packet_handlers.h"
#include "protocol/wire/wire.h"

// `Hear(handlers, this, &HandFlow_39::_rec_Betting);` The part outlives the handlers.
template <class Message, class Part>
void Hear(PacketHandlers& handlers, Part* part, void (Part::*take)(const Message&)) {
    handlers[static_cast<int>(Message::id)] = [=](ByteBuffer& body) { (part->*take)(Parse<Message>(body)); };
}

#pragma once
#include "games/table/room/packet_handlers.h"

// `Hear(handlers, this, &PlayFlow_37::_rec_BoneReg);` takes that message. `part` outlives the handlers.
template <class Message, class Part>
void Hear(PacketHandlers& handlers, Part* part, void (Part::*take)(const Message&)) {
    handlers[static_cast<int>(Message::id)] = [=](ByteBuffer& body) { (part->*take)(Parse<Message>(body)); };
}

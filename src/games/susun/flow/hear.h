#pragma once
#include "games/table/room/packet_handlers.h"
#include "protocol/room/all.h"

// `Hear<R_36_DIVIDE>(handlers, [this](const auto& divide) { … });` for the messages of one game alone.
template <class Message, class Take>
void Hear(PacketHandlers& handlers, Take take) {
    handlers[static_cast<int>(Message::id)] = [take](ByteBuffer& body) { take(Parse<Message>(body)); };
}

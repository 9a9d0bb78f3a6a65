#pragma once
#include "games/table/room/packet_handlers.h"
#include "games/table/room/packet_queue.h"
#include "protocol/wire/wire.h"

// Registers a handler for a message of one game: `Hear<R_36_DIVIDE>(handlers, [this](const auto& divide) { … });`
template <class Message, class Take>
void Hear(PacketHandlers& handlers, Take take) {
    handlers[static_cast<int>(Message::id)] = [take](ByteBuffer& body) { take(Parse<Message>(body)); };
}

// Registers a function of `part`: `Hear(handlers, this, &HandFlow_03::_rec_Betting);` The part has to outlive the
// handlers.
template <class Message, class Part>
void Hear(PacketHandlers& handlers, Part* part, void (Part::*take)(const Message&)) {
    Hear<Message>(handlers, [=](const Message& message) { (part->*take)(message); });
}

// Handles the message in its turn in the PacketQueue, because many may come at once after an absence.
template <class Message, class Part>
void HearInTurn(PacketHandlers& handlers, Part* part, void (Part::*take)(const Message&)) {
    Hear<Message>(handlers,
                  [=](const Message& message) { PacketQueue::Instance()->Enqueue([=] { (part->*take)(message); }); });
}

#pragma once
#include "games/table/room/packet_handlers.h"
#include "protocol/room/message.h"

// Each game's room server has its own copy of the same messages, as templates over the server's number. These functions
// choose the copy for the open room, so that what all tables share is written once:
//
//     SendToRoom<S_REQ_CHAT>([&](auto& request) { request.szMSG = text; });
//     HearRoom<R_CHAT>(handlers, [this](const auto& line) { ShowLine(line.szMSGID, line.szMSG); });

// Returns the number of the room server for the game that is open. Rodave99 uses the common messages of 97.
int RoomFamily();

template <template <int> class Message, class Use>
void ForRoom(Use use) {
    const int family = RoomFamily();
    ForEachServer([&]<int Server>() {
        if (Server == family) use(Message<Server>{});
    });
}

// Returns the game's code, which some requests have to name.
std::string RoomGame();
template <class Request>
void NameGame(Request& request) {
    if constexpr (std::is_same_v<decltype(request.szGAMECODE), Str>) request.szGAMECODE = RoomGame();
}

// Sends a request; `fill` writes its fields.
template <template <int> class Request, class Fill>
void SendToRoom(Fill fill) {
    ForRoom<Request>([&](auto request) {
        fill(request);
        request.send();
    });
}
template <template <int> class Request>
void SendToRoom() {
    SendToRoom<Request>([](auto&) {});
}

// Registers a handler. Whatever `take` refers to has to outlive the handlers.
template <template <int> class Message, class Take>
void HearRoom(PacketHandlers& handlers, Take take) {
    ForRoom<Message>([&]<class M>(const M&) {
        handlers[static_cast<int>(M::id)] = [take](ByteBuffer& body) { take(Parse<M>(body)); };
    });
}

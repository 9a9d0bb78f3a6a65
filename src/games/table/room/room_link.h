#pragma once
#include "games/table/room/packet_handlers.h"
#include "protocol/room/message.h"

// Each game's room server speaks a copy of the same messages, as templates over the server's number. What all tables
// share is written once, and this is the only place that knows whom it talks to:
//
//     SendToRoom<S_REQ_CHAT>([&](auto& request) { request.szMSG = text; });
//     HearRoom<R_CHAT>(handlers, [this](const auto& line) { ShowLine(line.szMSGID, line.szMSG); });

// The number of the room server, by the game's code. Rodave99 speaks the common messages of 97.
int RoomFamily();

template <template <int> class Message, class Use>
void ForRoom(Use use) {
    switch (RoomFamily()) {
        case 36:
            return use(Message<36>{});
        case 37:
            return use(Message<37>{});
        case 38:
            return use(Message<38>{});
        case 40:
            return use(Message<40>{});
        case 41:
            return use(Message<41>{});
        default:
            return use(Message<97>{});
    }
}

// The framework server is told for which game some requests are.
std::string RoomGame();
template <class Request>
void NameGame(Request& request) {
    if constexpr (std::is_same_v<decltype(request.szGAMECODE), Str>) request.szGAMECODE = RoomGame();
}

// `fill` writes the fields of the request.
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

// Whoever hears it outlives the handlers.
template <template <int> class Message, class Take>
void HearRoom(PacketHandlers& handlers, Take take) {
    ForRoom<Message>([&]<class M>(const M&) {
        handlers[static_cast<int>(M::id)] = [take](ByteBuffer& body) { take(Parse<M>(body)); };
    });
}

#pragma once
#include "core/state/global_infos.h"
#include "games/table/room/room_link.h"
#include "protocol/room/jackpot.h"
#include "protocol/room/seats.h"
#include "protocol/room/session.h"
#include "protocol/room/social.h"
#include "protocol/room/times.h"
#include "protocol/room/zivized.h"

// Server 40 (the Zivized duel) and server 41 (the four-seat table, or the Tien Len table for two) have most messages
// in common, in two forms. The tables work with the form of 40, which has all fields of the other one; fields that only
// server 40 sends are 0 at the tables of 41.

inline bool SpeaksWith41() { return cGlobalInfos::GetGameCode().find("41") != std::string::npos; }

template <class To, class From>
void Take(To& to, const From& from) {
    if constexpr (std::same_as<To, From>)
        to = from;
    else if constexpr (requires { to.push_back({}); })
        for (const auto& item : from) Take(to.emplace_back(), item);
    else if constexpr (!std::same_as<From, Absent>)
        to.EachField([&](auto&... field) { from.EachField([&](const auto&... read) { (Take(field, read), ...); }); });
}

// Reads a message into the form of server 40: `const auto reg = ReadFromTable<zivized::R_CARDREG>(body);`
template <template <int> class Message>
Message<40> ReadFromTable(ByteBuffer& body) {
    if (!SpeaksWith41()) return Parse<Message<40>>(body);
    Message<40> message;
    Take(message, Parse<Message<41>>(body));
    return message;
}

// Sends a request to the table's server, in the form that it expects; `fill` writes the fields.
template <template <int> class Request, class Fill>
void SendToTable(Fill fill) {
    const auto send = [&](auto request) {
        fill(request);
        request.send();
    };
    SpeaksWith41() ? send(Request<41>{}) : send(Request<40>{});
}

// `Hear(handlers, this, &PlayFlow::_rec_CardReg);` handles that message of both servers. `part` has to outlive the
// handlers.
template <template <int> class Message, class Part>
void Hear(PacketHandlers& handlers, Part* part, void (Part::*take)(const Message<40>&)) {
    handlers[static_cast<int>(Message<40>::id)] = handlers[static_cast<int>(Message<41>::id)] = [=](ByteBuffer& body) {
        (part->*take)(ReadFromTable<Message>(body));
    };
}

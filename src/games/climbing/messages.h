#pragma once
#include "core/state/global_infos.h"
#include "games/table/room/room_link.h"
#include "protocol/room/jackpot.h"
#include "protocol/room/seats.h"
#include "protocol/room/session.h"
#include "protocol/room/social.h"
#include "protocol/room/times.h"
#include "protocol/room/zivized.h"

// The duel and the four-seat table have servers of their own with twin messages. The table works on the duel's form of
// each, which holds all that the other one has; what only the duel sends is 0 at the four-seat table.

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

// `const auto reg = ReadFromTable<zivized::R_CARDREG>(body);`
template <template <int> class Message>
Message<40> ReadFromTable(ByteBuffer& body) {
    if (!SpeaksWith41()) return Parse<Message<40>>(body);
    Message<40> message;
    Take(message, Parse<Message<41>>(body));
    return message;
}

// For a request of Zivized alone; `fill` writes its fields.
template <template <int> class Request, class Fill>
void SendToTable(Fill fill) {
    const auto send = [&](auto request) {
        fill(request);
        request.send();
    };
    SpeaksWith41() ? send(Request<41>{}) : send(Request<40>{});
}

// `Hear(handlers, this, &PlayFlow::_rec_CardReg);` takes that message of both servers. `part` outlives the handlers.
template <template <int> class Message, class Part>
void Hear(PacketHandlers& handlers, Part* part, void (Part::*take)(const Message<40>&)) {
    handlers[static_cast<int>(Message<40>::id)] = handlers[static_cast<int>(Message<41>::id)] = [=](ByteBuffer& body) {
        (part->*take)(ReadFromTable<Message>(body));
    };
}

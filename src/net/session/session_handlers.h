#pragma once
#include <optional>

#include "engine/base/announce.h"
#include "net/session/socket_process.h"
#include "protocol/wire/wire.h"

// Row and Kept make handlers that parse a message of the main server and, last of all, announce it.

template <class Message>
cSocketProcess::Handler Row(const char* name, std::type_identity_t<std::function<void(Message&)>> first = {}) {
    return {name, [first = std::move(first)](ByteBuffer& body) {
                auto message = Parse<Message>(body);
                if (first) first(message);
                Announce(message);
            }};
}

// Makes a handler that also stores the latest message.
template <class Message>
cSocketProcess::Handler Kept(const char* name, std::optional<Message>& store) {
    return Row<Message>(name, [&store](Message& message) { store = message; });
}

void StoreBalance(Long moneyHigh, Long moneyLow, Long cashHigh, Long cashLow);
void DropOwnPhoto();

#define ROW(Message, handler, ...) \
    SetPEHandler(static_cast<int>(Message::id), Row<Message>(#handler __VA_OPT__(, ) __VA_ARGS__))
#define KEEP(Message, handler, store) \
    SetPEHandler(static_cast<int>(Message::id), Kept<Message>(#handler, cGlobalInfos::store))
// Leaves everything after the parsing to `run`, including whether to announce the message.
#define OWN(Message, handler, run) \
    SetPEHandler(static_cast<int>(Message::id), {#handler, [](ByteBuffer& body) { run(Parse<Message>(body)); }})

#pragma once
#include <functional>
#include <map>

#include "server/main/main_server.h"
#include "server/practice_server.h"

// Requests that concern nobody but the player who makes them, by their numbers.
using Desk = std::map<int, std::function<void(Session&, ByteBuffer&)>>;

template <class Request, class Answer>
void Serve(Desk& desk, Answer answer) {
    desk[static_cast<int>(Request::id)] = [answer](Session& session, ByteBuffer& body) {
        answer(session, Parse<Request>(body));
    };
}

void OpenShop(Desk& desk);
void OpenSafe(Desk& desk);
void OpenGiftBox(Desk& desk);
void OpenQuests(Desk& desk);
void OpenFreeGold(Desk& desk);

// Changes what the player owns and lets him know.
void Pay(Session& session, int64_t silver);

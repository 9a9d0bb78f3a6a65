#pragma once
#include <functional>
#include <map>

#include "server/main/main_server.h"
#include "server/practice_server.h"

// Handlers for requests to the main server, by message id.
struct Answers : std::map<int, std::function<void(PracticeServer&, Session&, ByteBuffer&)>> {
    // Calls `answer(server, session, request)` for every request of this type.
    template <class Request, class Answer>
    void On(Answer answer) {
        (*this)[static_cast<int>(Request::id)] = [answer](PracticeServer& server, Session& session, ByteBuffer& body) {
            answer(server, session, Parse<Request>(body));
        };
    }
};

// Handlers for friends, messages, blocks, profiles, presents, nicknames, options, notices, coupons, reviews and
// sharing.
const Answers& PeopleAnswers();
// Handlers for store purchases and the player's photo.
const Answers& ServiceAnswers();
// Asks a player without a nickname for one, or greets the player. Also opens the windows that were wished for. Called
// when the main screen is ready.
void Welcome(PracticeServer& server, Session& session);

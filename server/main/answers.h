#pragma once
#include <functional>
#include <map>

#include "server/main/main_server.h"
#include "server/practice_server.h"

// Handlers for requests to the main server, by message id.
struct Answers : std::map<int, std::function<void(PracticeServer&, Session&, ByteBuffer&)>> {
    // Handles requests of this type with `answer(server, session, request)`.
    template <class Request, class Answer>
    void On(Answer answer) {
        (*this)[static_cast<int>(Request::id)] = [answer](PracticeServer& server, Session& session, ByteBuffer& body) {
            answer(server, session, Parse<Request>(body));
        };
    }
};

// Handlers for friends, messages, profiles, presents, options, coupons, sharing and the like.
const Answers& PeopleAnswers();
// Handlers for store purchases and the player's photo.
const Answers& ServiceAnswers();
// Greets the player, or asks for a nickname if there is none.
void Welcome(PracticeServer& server, Session& session);

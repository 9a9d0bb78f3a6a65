#pragma once
#include <functional>
#include <map>

#include "server/main/main_server.h"
#include "server/practice_server.h"

// What the main server answers to requests, by their numbers. Each theme has its own.
struct Answers : std::map<int, std::function<void(PracticeServer&, Session&, ByteBuffer&)>> {
    // `answer(server, session, request)`
    template <class Request, class Answer>
    void On(Answer answer) {
        (*this)[static_cast<int>(Request::id)] = [answer](PracticeServer& server, Session& session, ByteBuffer& body) {
            answer(server, session, Parse<Request>(body));
        };
    }
};

// Friends, messages, blocks, profiles, options, and what a new player is asked.
const Answers& PeopleAnswers();
// Store purchases and own photos.
const Answers& ServiceAnswers();
// What the server asks by itself once the main screen stands.
void Welcome(PracticeServer& server, Session& session);

#pragma once
#include <concepts>
#include <functional>
#include <map>
#include <stdexcept>

#include "server/main/main_server.h"
#include "server/practice_server.h"

// Handlers for requests to the main server, by message id.
struct Answers : std::map<int, std::function<void(PracticeServer&, Session&, ByteBuffer&)>> {
    // Handles requests of this type with `answer(server, session, request)` or `answer(session, request)`. A second
    // handler for them is an error.
    template <class Request, class Answer>
    void On(Answer answer) {
        const auto handle = [answer](PracticeServer& server, Session& session, ByteBuffer& body) {
            const auto request = Parse<Request>(body);
            if constexpr (std::invocable<Answer, Session&, const Request&>)
                answer(session, request);
            else
                answer(server, session, request);
        };
        const int id = static_cast<int>(Request::id);
        if (!emplace(id, handle).second)
            throw std::logic_error("two handlers for request " + std::to_string(id) + ", see protocol/main/pk.h");
    }
};

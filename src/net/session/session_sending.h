#pragma once
#include <algorithm>
#include <string>

#include "engine/base/announce.h"
#include "engine/scene/object.h"
#include "net/session/session_events.h"

// Sends a request and shows that its answer is awaited.
template <class Request>
void Ask(Request request) {
    Announce(LoadingShown{true});
    request.send();
}

// Sends it without a sign.
template <class Request>
void Tell(Request request) {
    request.send();
}

// Square brackets would be marks in the text that others read.
inline std::string WithoutMarks(std::string text) {
    std::replace(text.begin(), text.end(), '[', '(');
    std::replace(text.begin(), text.end(), ']', ')');
    return text;
}

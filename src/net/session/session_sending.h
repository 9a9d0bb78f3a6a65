#pragma once
#include <string>

#include "core/text/phrases.h"
#include "engine/base/announce.h"
#include "engine/scene/object.h"
#include "net/session/session_events.h"

// Sends a request and shows the loading circle.
template <class Request>
void Ask(Request request) {
    Announce(LoadingShown{true});
    request.send();
}

// Sends a request without the loading circle.
template <class Request>
void Tell(Request request) {
    request.send();
}

#pragma once
#include "engine/scene/object.h"
#include "net/session/session_events.h"

// Opens web pages for the app: on a phone inside the app, where the cookies are deleted at sign-out, elsewhere in the
// browser.
class WebPages : public Component {
public:
    void OnCreate() override { On<PageWanted>(&WebPages::Show); }

private:
    void Show(const PageWanted& page);
};

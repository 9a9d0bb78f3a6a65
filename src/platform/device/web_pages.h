#pragma once
#include "engine/scene/object.h"
#include "net/session/session_events.h"

// Opens the web pages that PageWanted asks for: on a phone inside the app, elsewhere in the browser.
class WebPages : public Component {
public:
    void OnCreate() override { On<PageWanted>(&WebPages::Show); }

private:
    void Show(const PageWanted& page);
};

#pragma once
#include "engine/scene/object.h"
#include "net/session/session_events.h"

// Opens what the app wants to show on the web: on a phone in its own page, which forgets its cookies at sign-out,
// elsewhere in the browser.
class WebPages : public Component {
public:
    void OnCreate() override { On<PageWanted>(&WebPages::Show); }

private:
    void Show(const PageWanted& page);
};

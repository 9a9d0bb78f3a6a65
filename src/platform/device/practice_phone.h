#pragma once
#include "engine/device/http.h"
#include "engine/scene/object.h"

// Plays the phone's side of the bridge (see JavaCallTest) on this machine.
class PracticePhone : public Component {
public:
    void OnCreate() override;

private:
    void Do(const std::string& operation, const std::string& text);
    void Say(const std::string& message, const std::string& text);
    void OpenWeb(const std::string& address);
    // Fetches a page without showing it, because the app needs only the page's answer.
    Routine ReadPage(Http page);
    void GivePicture();

    Running page_;
};

#pragma once
#include "games/table/hud/guide_panel.h"
#include "platform/photos/photo_texture.h"

// The rules are one picture, which the server names by its address. The window opens once the picture is there.
class Panel_Guide_02 : public GuidePanel {
public:
    Panel_Guide_02() : GuidePanel({"GUIDE"}) {}

    std::string helpUrl;  // as the server gave it last

    void EnableWindow(bool on) override;

private:
    Routine StartDownloadURL(std::string address);

    PhotoTexture page_;
    Running loading_;
};

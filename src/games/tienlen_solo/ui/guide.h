#pragma once
#include "core/text/tables/tienlen_solo.h"
#include "games/table/hud/guide_panel.h"
#include "platform/photos/photo_texture.h"

// Shows the rules as one picture from the web. The window opens once the picture has arrived.
class Panel_Guide_02 : public GuidePanel {
public:
    Panel_Guide_02()
        : GuidePanel({"GUIDE"}, LTEXTTIENLENSOLOIDX::T_TITLE_GUIDE, LTEXTTIENLENSOLOIDX::T_GUIDECHECKBOX) {}

    std::string helpUrl;  // the address that the server sent last

    void EnableWindow(bool on) override;
    bool IsLoading() const { return static_cast<bool>(loading_); }

protected:
    void Build() override { BuildWindow({760, 430}); }

private:
    Routine StartDownloadURL(std::string address);

    PhotoTexture page_;
    Running loading_;
};

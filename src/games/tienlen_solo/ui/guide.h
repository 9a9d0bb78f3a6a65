#pragma once
#include "core/text/tables/tienlen_solo.h"
#include "games/table/hud/guide_panel.h"
#include "platform/photos/photo_texture.h"

// The rules are one picture, which the server names by its address. The window opens around it once it is there.
class Panel_Guide_02 : public GuidePanel {
public:
    Panel_Guide_02()
        : GuidePanel({"GUIDE"}, LTEXTTIENLENSOLOIDX::T_TITLE_GUIDE, LTEXTTIENLENSOLOIDX::T_GUIDECHECKBOX) {}

    std::string helpUrl;  // as the server gave it last

    void EnableWindow(bool on) override;
    bool IsLoading() const { return static_cast<bool>(loading_); }

protected:
    void Build() override { BuildWindow({760, 430}); }

private:
    Routine StartDownloadURL(std::string address);

    PhotoTexture page_;
    Running loading_;
};

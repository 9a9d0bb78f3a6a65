#pragma once
#include <string>
#include <vector>

#include "engine/device/window.h"
#include "engine/scene/object.h"
#include "engine/widgets/sprite.h"

// Told when a table's scene begins: what the last table left running outside of its scene is to stop.
struct TableOpens {};
// The window fills the screen from now on, or no longer.
struct FullScreenChosen {
    bool on;
};

// The screen in pixels and its reduced shape, as 16 to 9.
struct ScreenRate {
    int rwidth = 0, rheight = 0, war = 0, har = 0;
    void CalScreenRate();
};

// Fits every scene to the shape of the screen, and sets the window up when the app starts.
class cScreenMgr : public Component, public ScreenRate {
public:
    static inline Ref<cScreenMgr> self;
    // Scenes that always get the fixed layout.
    std::vector<std::string> fixedScreenExceptionSceneName;

    bool IsPad();
    int GetNowWar();
    int GetNowHar();

    // The player's choice between the fixed layout and one that uses the whole screen.
    void SetScreenFixed(bool nFixed);
    void SetScreenFixed();
    void ScreenSetting();
    // Also for the next start of the app.
    static void SetFullScreen(bool on);
    void OnResultWebPlatform(const std::string& strCode);
    // Shows everything in the shape that it was drawn for, between two black bars.
    static void UpdateResolution();

    void OnCreate() override;
    void OnSceneLoaded(const std::string& scene) override;
    void OnFrame() override;

private:
    void Scale(bool fixed);

    Vec2 scaledFor_;
};

// Makes room above and below a table where the screen is taller than the design, and spreads chosen parts of it.
class RootMinHeightInit : public Component, public ScreenRate {
public:
    Ref<UIRoot> rGameRoot;
    Ref<Sprite> spr;
    Ref<Picture> texture;
    std::vector<Ref<Object>> obj;

    explicit RootMinHeightInit(UIRoot* root) : rGameRoot(root) {}
    void OnCreate() override;
};

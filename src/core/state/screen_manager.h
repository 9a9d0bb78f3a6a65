#pragma once
#include <string>
#include <vector>

#include "engine/device/window.h"
#include "engine/scene/object.h"
#include "engine/widgets/sprite.h"

// Announced when a table's scene begins.
struct TableOpens {};
// Announced when the player switches full screen on or off.
struct FullScreenChosen {
    bool on;
};

// The window's size in pixels, and its shape as the smallest whole numbers, such as 16 to 9.
struct ScreenRate {
    int rwidth = 0, rheight = 0, war = 0, har = 0;
    void CalScreenRate();
};

// Sets the window up, and fits scenes to its shape.
class cScreenMgr : public Component, public ScreenRate {
public:
    static inline Ref<cScreenMgr> self;
    // Scenes that begin in the fixed layout, whatever the player chose.
    std::vector<std::string> fixedScreenExceptionSceneName;

    bool IsPad();
    int GetNowWar();
    int GetNowHar();

    // Both apply the player's choice between the fixed layout and one that shows more on a large screen. The first
    // also stores it.
    void SetScreenFixed(bool nFixed);
    void SetScreenFixed();
    void ScreenSetting();
    // Switches full screen on or off, and stores the choice.
    static void SetFullScreen(bool on);
    void OnResultWebPlatform(const std::string& strCode);
    // Keeps the picture at 16 to 9 or 3 to 2, which depends only on the window's width.
    static void UpdateResolution();

    void OnCreate() override;
    void OnSceneLoaded(const std::string& scene) override;
    void OnFrame() override;

private:
    void Scale(bool fixed);

    Vec2 scaledFor_;
};

// Announces TableOpens, and fits a table's scene to a window that is taller than 16 to 9.
class RootMinHeightInit : public Component, public ScreenRate {
public:
    Ref<UIRoot> rGameRoot;
    Ref<Sprite> spr;
    Ref<Picture> texture;
    std::vector<Ref<Object>> obj;

    explicit RootMinHeightInit(UIRoot* root) : rGameRoot(root) {}
    void OnCreate() override;
};

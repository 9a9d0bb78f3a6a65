#pragma once
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/base/vec.h"
#include "engine/draw/resources.h"
#include "engine/scene/object.h"

// The window and what is drawn into it. Without a display it draws off screen.
class Window {
public:
    struct Options {
        int width = 1280, height = 720;
        bool offscreen = false;
        std::string title = "Parlour";
    };
    static void Open(const Options& options);
    static void Close();
    static bool IsOpen();

    static Vec2 Size();  // pixels
    static void Resize(int width, int height);
    // Without a display there is no screen to fill.
    static void SetFullScreen(bool on);
    static bool FullScreen();
    static Vec2 ToWorld(Vec2 pixels);
    static Vec2 ToPixels(Vec2 world);

    // Events, one frame, drawing (only what changed), end of frame. `seconds` is how long the last frame took.
    static void Frame(double seconds);
    // The loop of the real app, until it quits.
    static void Run();
    static void Quit();
    static bool Quitting();
    static inline int frameRate = 60;
    // Whether a frame waits for the display to take it.
    static void SetSync(bool on);

    // Full-screen pictures over everything, lower depth on top: the fades between scenes. Black without a picture.
    struct Curtain {
        Ref<Texture> texture;
        float opacity = 0;
        int depth = 0;
    };
    static inline std::vector<Curtain*> curtains;

    // The frame as it stands, as a PNG file.
    static bool SavePicture(const std::filesystem::path& file);

private:
    static void TakeEvents();
    static void Play(double seconds);
    static void TakeWindowEvent(int event);
    static void TakeSize();
    static void SetSize(int width, int height);
};

// The object below which widgets lie, scaled so that the visible height is 2 world units. Its size in layout units
// follows the window: fixed and fitted, or flexible between two heights.
class UIRoot : public Component {
public:
    static UIRoot* Current();
    bool fitted = true;
    int width = 1280, height = 720, minimumHeight = 720, maximumHeight = 900;
    Vec2 VisibleSize() const;  // layout units
    void UpdateScale();
    // Lays out every anchored widget below, hidden ones too.
    void UpdateAnchors();
    void OnCreate() override { UpdateScale(); }
};

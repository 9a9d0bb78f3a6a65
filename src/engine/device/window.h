#pragma once
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/base/vec.h"
#include "engine/draw/resources.h"
#include "engine/scene/object.h"

// The app's window and the frames that are drawn into it. With the option `offscreen` it needs no display.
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

    static Vec2 Size();  // pixels, without any black bars
    static void Resize(int width, int height);
    // Does nothing without a window on a display.
    static void SetFullScreen(bool on);
    static bool FullScreen();
    static Vec2 ToWorld(Vec2 pixels);
    static Vec2 ToPixels(Vec2 world);

    // Runs a whole frame, `seconds` after the last one.
    static void Frame(double seconds);
    // Runs frame after frame until the app quits.
    static void Run();
    static void Quit();
    static bool Quitting();
    static inline int frameRate = 60;
    // Sets whether each frame waits for the display to take it.
    static void SetSync(bool on);

    // A full-screen picture over everything, for the fades between scenes; black without a texture. The curtain with
    // the lowest depth is on top.
    struct Curtain {
        Ref<Texture> texture;
        float opacity = 0;
        int depth = 0;
    };
    static inline std::vector<Curtain*> curtains;

    // Saves the current frame as a PNG file.
    static bool SavePicture(const std::filesystem::path& file);

private:
    static void TakeEvents();
    static void Play(double seconds);
    static void TakeWindowEvent(int event);
    static void TakeSize();
    static void SetSize(int width, int height);
};

// Scales the widgets below it so that the visible height is 2 world units. If `fitted`, at least `width` × `height`
// layout units are visible. Otherwise a unit is a pixel, as long as the height stays between its two limits and `width`
// fits in.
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

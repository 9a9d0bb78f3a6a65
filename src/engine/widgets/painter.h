#pragma once
#include "engine/widgets/curtains.h"
#include "engine/widgets/draw_order.h"
#include "engine/widgets/last_frame.h"
#include "engine/widgets/widget.h"

// Turns the shown widgets into a few large batches of quads and keeps them: only what changed is computed anew, and
// only where it looks different it is painted.
class Painter {
public:
    static void Resize(Vec2 window);
    static Vec2 Size() { return size_; }
    // The picture has this shape from now on, in the middle of the window; {}: it fills the window.
    static void KeepShape(Vec2 shape);
    // The picture's pixel at a place in the window, which is given in shares of it.
    static Vec2 PixelAt(Vec2 place) { return Vec2{place.x * window_.x, place.y * window_.y} - Margin(); }
    // How many pixels a layout unit has. Text is made for it, and larger where it stands enlarged.
    static void SetDensity(float pixelsPerUnit);
    static float DensityOf(const Widget& widget);

    // Something may look different in the next frame.
    static void Wake() { awake_ = true; }
    // What was painted is lost: the next frame is painted whole.
    static void PaintAll();
    // The same, and every widget draws itself anew.
    static void Refresh();
    // Where the window keeps what was painted, only the places that changed are painted from now on.
    static void PaintInPatches(bool on);

    // Takes in what changed; false when the screen can stay as it is.
    static bool Update();
    static int Updates() { return updates_; }
    // The places that are to be painted.
    static const std::vector<SDL_Rect>& ToPaint() { return patches_.Boxes(); }
    static void Paint();

private:
    static bool UpdateLayer(Layer& layer);
    static bool Redraw(Widget& widget, Canvas& canvas);
    static void Rebuild(Layer& layer, bool all);
    static void Draw(Widget& widget);
    static void Write(const Widget& widget, SDL_Vertex* to);
    static Vec2 Margin();
    static SDL_Rect Screen();

    static inline int refreshes_ = 0, updates_ = 0;
    static inline Vec2 window_{1280, 720}, size_ = window_, shape_;
    static inline float density_ = 1;
    static inline bool awake_ = true, inPatches_ = false;
    static inline std::vector<CanvasRef> frame_;  // from back to front
    static inline Curtains curtains_;
    static inline LastFrame lastFrame_;
    static inline Patches patches_;
    static inline Mesh mesh_;
};

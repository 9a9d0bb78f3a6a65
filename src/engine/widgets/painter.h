#pragma once
#include "engine/widgets/curtains.h"
#include "engine/widgets/draw_order.h"
#include "engine/widgets/last_frame.h"
#include "engine/widgets/widget.h"

// Turns the visible widgets into batches of quads and paints them. The batches are kept, so that not every widget has
// to be computed again in each frame.
class Painter {
public:
    static void Resize(Vec2 window);
    static Vec2 Size() { return size_; }
    // Keeps the picture at this ratio of width to height, in the middle of the window. With {} it fills the window.
    static void KeepShape(Vec2 shape);
    // Returns the picture's pixel at a place in the window, which is given in shares of the window's size.
    static Vec2 PixelAt(Vec2 place) { return Vec2{place.x * window_.x, place.y * window_.y} - Margin(); }
    // Sets how many pixels a layout unit has, so that letters are drawn sharply.
    static void SetDensity(float pixelsPerUnit);
    static float DensityOf(const Widget& widget);

    // Called when something may look different from the last frame.
    static void Wake() { awake_ = true; }
    // Makes the next call of Paint paint everything, for example because the painted picture was lost.
    static void PaintAll();
    // Like PaintAll, but every widget also draws itself again.
    static void Refresh();
    // Sets whether only changed places are painted. That needs a window that keeps what was painted.
    static void PaintInPatches(bool on);

    // Updates everything that changed. Returns false if the screen can stay as it is.
    static bool Update();
    static int Updates() { return updates_; }
    // The places that have to be painted.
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

#pragma once
#include "engine/draw/graphics.h"
#include "engine/draw/resources.h"
#include "engine/widgets/draw_order.h"
#include "engine/widgets/widget.h"

// Quads with the same texture, drawn at once.
struct Batch {
    Ref<Texture> texture;
    bool plain;
    int first, quads;
};

// A layer as it was drawn last. Each widget has room for its quads; those it doesn't need are empty.
struct Canvas {
    struct Slot {
        Ref<Texture> texture;
        bool plain = true;
        int first = 0, room = 0;
    };
    std::vector<SDL_Vertex> vertices;
    Quads quads;  // the same on the graphics card
    bool written = false;
    std::vector<Slot> slots;
    std::vector<Batch> batches;
    float alpha = 1;
    int refresh = -1;
    std::optional<SDL_Rect> clip;
};

// Turns the shown widgets into a few large batches of quads and keeps them: only what changed is computed anew.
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

    // What stands on the screen no longer holds: draws the next frame.
    static void Wake() { awake_ = true; }
    // Every widget draws itself anew in the next frame.
    static void Refresh();

    // Takes in what changed; false when the screen can stay as it is.
    static bool Update();
    static int Updates() { return updates_; }
    // Draws all of it.
    static void Paint();

private:
    static bool UpdateLayer(Layer& layer);
    static bool Redraw(Widget& widget, Canvas& canvas);
    static void Rebuild(Layer& layer, bool all);
    static void Draw(Widget& widget);
    static void Write(const Widget& widget, SDL_Vertex* to);
    static Vec2 Margin();

    static inline int refreshes_ = 0, updates_ = 0;
    static inline Vec2 window_{1280, 720}, size_ = window_, shape_;
    static inline float density_ = 1;
    static inline bool awake_ = true;
    static inline Mesh mesh_;
};

#pragma once
#include "engine/draw/graphics.h"
#include "engine/draw/resources.h"

// Successive quads with the same texture, drawn in one call.
struct Batch {
    Ref<Texture> texture;
    bool plain;
    int first, quads;
    SDL_Rect reach{};  // box around the quads
};

// The quads that a layer shows, in pixels from the upper left.
struct Appearance {
    std::vector<SDL_Vertex> vertices;
    std::vector<int> pictures;  // number of each quad's texture
    SDL_Rect clip{};
};

// A layer as it is drawn now. Each widget has a slot with room for its quads. Quads that the widget doesn't need are
// empty.
struct Canvas : Appearance {
    struct Slot {
        Ref<Texture> texture;
        bool plain = true;
        int first = 0, room = 0;
    };
    Quads quads;  // the vertices on the graphics card
    bool written = false;
    std::vector<Slot> slots;
    std::vector<Batch> batches;
    float alpha = 1;
    int refresh = -1;
    Appearance last;  // how the layer looked in the frame before

    // Paints the part of the layer that lies in this box.
    void Paint(const SDL_Rect& part);

private:
    void Write();
};
using CanvasRef = std::shared_ptr<Canvas>;

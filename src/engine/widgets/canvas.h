#pragma once
#include "engine/draw/graphics.h"
#include "engine/draw/resources.h"

// Quads with the same texture, drawn at once.
struct Batch {
    Ref<Texture> texture;
    bool plain;
    int first, quads;
    SDL_Rect reach{};  // of what is on the graphics card
};

// What a layer shows, in pixels from the upper left.
struct Appearance {
    std::vector<SDL_Vertex> vertices;
    std::vector<int> pictures;  // for each quad, by their numbers
    SDL_Rect clip{};
};

// A layer as it is drawn now. Each widget has room for its quads; those it doesn't need are empty.
struct Canvas : Appearance {
    struct Slot {
        Ref<Texture> texture;
        bool plain = true;
        int first = 0, room = 0;
    };
    Quads quads;  // the same on the graphics card
    bool written = false;
    std::vector<Slot> slots;
    std::vector<Batch> batches;
    float alpha = 1;
    int refresh = -1;
    Appearance last;  // in the frame before

    // What of it lies in that part of the picture.
    void Paint(const SDL_Rect& part);

private:
    void Write();
};
using CanvasRef = std::shared_ptr<Canvas>;

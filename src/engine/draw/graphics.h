#pragma once
#include <SDL_rect.h>
#include <SDL_render.h>

#include <vector>

struct SDL_Window;

// Access to the graphics card, which keeps pictures and paints quads with them. Pixels are four bytes: red, green,
// blue, alpha.
class Graphics {
public:
    static void Open(SDL_Window* window);
    static void Close();
    // Makes the window keep its picture when a frame has been shown. Returns false if it can't.
    static bool KeepPicture();
    // Returns the current window's number, counted from 1, or 0 while there is none. Pictures and quads are lost with
    // their window.
    static int Window() { return context_ ? windows_ : 0; }

    // Returns the new picture's number, or 0 if it can't be made. Without `pixels` its content is undefined.
    static unsigned NewPicture(int width, int height, const void* pixels);
    static void WritePicture(unsigned picture, const SDL_Rect& place, const void* pixels);
    static void FreePicture(unsigned picture);
    // A white picture, for quads in plain colours.
    static unsigned White() { return white_; }

    // Selects the part of the window to paint, in pixels from the lower left.
    static void Start(const SDL_Rect& part);
    // Limits painting to this box, in pixels from the upper left of the selected part.
    static void Clip(const SDL_Rect& inside);
    // Fills the clip box with black, even where it reaches beyond the selected part.
    static void Clear();
    // Copies the selected part's pixels, the top row first.
    static void ReadBack(void* pixels);

private:
    static inline void* context_ = nullptr;
    static inline int windows_ = 0;
    static inline SDL_Rect part_{0, 0, 1, 1};
    static inline unsigned white_ = 0, half_ = 0;
};

// Quads that are kept on the graphics card. Positions are pixels from the upper left of the part given to
// Graphics::Start.
class Quads {
public:
    Quads() = default;
    Quads(const Quads&) = delete;
    ~Quads();
    void Write(const std::vector<SDL_Vertex>& corners);
    void Paint(unsigned picture, int first, int count) const;

private:
    unsigned buffer_ = 0;
    int window_ = 0;
};

#pragma once
#include <SDL_rect.h>
#include <SDL_render.h>

#include <vector>

struct SDL_Window;

// What the graphics card does for us: it keeps pictures and paints quads with them. Pixels are four bytes: red, green,
// blue, alpha.
class Graphics {
public:
    static void Open(SDL_Window* window);
    static void Close();
    // What is painted stays in the window from now on, also once it was shown; false where it can't.
    static bool KeepPicture();
    // Counts the windows so far; 0 while there is none. Pictures and quads don't outlive theirs.
    static int Window() { return context_ ? windows_ : 0; }

    // 0 when there is no room. Without pixels it holds anything.
    static unsigned NewPicture(int width, int height, const void* pixels);
    static void WritePicture(unsigned picture, const SDL_Rect& place, const void* pixels);
    static void FreePicture(unsigned picture);
    // For plain colours.
    static unsigned White() { return white_; }

    // Paints this part of the window, counted from the lower left.
    static void Start(const SDL_Rect& part);
    // Only inside of this, counted from the part's upper left.
    static void Clip(const SDL_Rect& inside);
    // Black, also beside that part.
    static void Clear();
    // That part from the top row down.
    static void ReadBack(void* pixels);

private:
    static inline void* context_ = nullptr;
    static inline int windows_ = 0;
    static inline SDL_Rect part_{0, 0, 1, 1};
    static inline unsigned white_ = 0, half_ = 0;
};

// Quads that stay on the card until they are written anew. Places are pixels from the upper left.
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

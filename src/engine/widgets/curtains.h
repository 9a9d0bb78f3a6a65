#pragma once
#include "engine/widgets/canvas.h"

// Draws the window's curtains as one more layer, above all others.
class Curtains {
public:
    // Takes over the curtains of this frame. Returns whether they look different from the last ones or `refresh` has
    // changed.
    bool Hang(int refresh, const SDL_Rect& screen);
    const CanvasRef& Layer() const { return canvas_; }

private:
    // A curtain as it looks in this frame.
    struct Shade {
        Texture* texture;
        float opacity;
        int depth;
        bool operator==(const Shade&) const = default;
    };
    std::vector<Shade> shades_;
    const CanvasRef canvas_ = std::make_shared<Canvas>();
};

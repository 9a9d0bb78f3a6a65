#pragma once
#include "engine/widgets/canvas.h"

// The window's curtains as one more layer, above all others.
class Curtains {
public:
    // True when they hang differently than before.
    bool Hang(int refresh, const SDL_Rect& screen);
    const CanvasRef& Layer() const { return canvas_; }

private:
    // One as it hangs in this frame.
    struct Shade {
        Texture* texture;
        float opacity;
        int depth;
        bool operator==(const Shade&) const = default;
    };
    std::vector<Shade> shades_;
    const CanvasRef canvas_ = std::make_shared<Canvas>();
};

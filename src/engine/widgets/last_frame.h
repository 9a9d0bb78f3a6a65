#pragma once
#include "engine/draw/patches.h"
#include "engine/widgets/canvas.h"

// Remembers how the last frame looked, so that only what differs in the next one has to be painted.
class LastFrame {
public:
    // Adds to `changed` the places where the new frame looks different, and remembers the new frame. The layers come
    // from back to front.
    void Compare(const std::vector<CanvasRef>& layers, Patches& changed);

private:
    std::vector<CanvasRef> layers_;
};

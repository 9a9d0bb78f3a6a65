#pragma once
#include <cstdint>
#include <vector>

#include "engine/device/window.h"
#include "engine/widgets/painter.h"

// The window's pixels, after what changed was painted.
inline std::vector<uint32_t> PaintedUntilNow() {
    Painter::Update();
    Painter::Paint();
    std::vector<uint32_t> pixels(static_cast<size_t>(Window::Size().x * Window::Size().y));
    Graphics::ReadBack(pixels.data());
    return pixels;
}

#pragma once
#include <cstdint>
#include <vector>

#include "engine/device/window.h"
#include "engine/widgets/painter.h"

// Paints what has changed and returns the window's pixels.
inline std::vector<uint32_t> PaintedUntilNow() {
    Painter::Update();
    Painter::Paint();
    std::vector<uint32_t> pixels(static_cast<size_t>(Window::Size().x * Window::Size().y));
    Graphics::ReadBack(pixels.data());
    return pixels;
}

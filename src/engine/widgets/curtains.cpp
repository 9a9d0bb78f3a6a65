/*
 * Rebuilds one canvas with a full-screen quad for each visible curtain. Hang compares the curtains
 * with those of the last call and leaves the canvas untouched if neither they nor `refresh`
 * changed.
 */
#include "engine/widgets/curtains.h"

#include <algorithm>

#include "engine/device/window.h"
#include "engine/draw/mesh.h"
#include "engine/widgets/widget.h"

namespace {

// Returns how much of the picture is visible, as shares of its width and height. The picture covers the whole screen
// without changing its shape.
Vec2 Seen(const Texture* picture, const SDL_Rect& screen) {
    if (!picture) return {1, 1};
    const Vec2 grown{static_cast<float>(screen.w) / static_cast<float>(picture->width),
                     static_cast<float>(screen.h) / static_cast<float>(picture->height)};
    // For a screen of 1600 x 900 and a picture of 800 x 600, grown is {2, 1.5} and the result {1,
    // 0.75}: the full width and, as Hang centres it, the height from 0.125 to 0.875.
    return grown * (1 / std::max(grown.x, grown.y));
}

}  // namespace

bool Curtains::Hang(int refresh, const SDL_Rect& screen) {
    std::vector<Shade> now;
    for (const auto* curtain : Window::curtains)
        if (curtain->opacity >= kInvisible) now.push_back({curtain->texture.get(), curtain->opacity, curtain->depth});
    // Greater depths come first and so lie behind the smaller ones.
    std::stable_sort(now.begin(), now.end(), [](const Shade& a, const Shade& b) { return a.depth > b.depth; });
    Canvas& canvas = *canvas_;
    // The exchange stands first so that the new `refresh` is stored whatever the comparison gives.
    if (std::exchange(canvas.refresh, refresh) == refresh && now == shades_) return false;
    shades_ = now;
    canvas.clip = screen;
    canvas.vertices.clear();
    canvas.batches.clear();
    // Makes Canvas::Paint upload the new vertices.
    canvas.written = false;
    for (const Shade& shade : shades_) {
        const uint8_t light = shade.texture ? 255 : 0;
        const SDL_Color color{light, light, light, Mesh::Bytes({0, 0, 0, shade.opacity}).a};
        // One quad per batch, so the number of batches so far is also the index of this quad.
        canvas.batches.push_back({shade.texture, !shade.texture, static_cast<int>(canvas.batches.size()), 1});
        const Vec2 seen = Seen(shade.texture, screen);
        for (const Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{1, 1}, Vec2{0, 1}})
            canvas.vertices.push_back(
                {{corner.x * static_cast<float>(screen.w), corner.y * static_cast<float>(screen.h)},
                 color,
                 {0.5f + (corner.x - 0.5f) * seen.x, 0.5f + (corner.y - 0.5f) * seen.y}});
    }
    return true;
}

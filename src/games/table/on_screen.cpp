/*
 * Works on each axis alone: the screen's edge is carried into the plane's own units by undoing its
 * offset and scale.
 */
#include "games/table/on_screen.h"

#include <algorithm>

#include "engine/widgets/painter.h"

Vec2 OntoScreen(const Object& plane, Vec2 at, Vec2 size) {
    constexpr float kAir = 8;
    const Affine& world = plane.ToWorld();
    // Half the screen's width in world units; half its height is 1.
    const float wide = Painter::Size().x / Painter::Size().y;
    const auto held = [](float place, float middle, float scale, float edge, float length) {
        if (scale <= 0) return place;
        // With scale 0.01, middle 0, edge 1 and length 40, `reach` is 28, so 90 becomes 72.
        const float reach = length / 2 + kAir, low = (-edge - middle) / scale + reach,
                    high = (edge - middle) / scale - reach;
        return low > high ? (low + high) / 2 : std::clamp(place, low, high);
    };
    return {held(at.x, world.x, world.a, wide, size.x), held(at.y, world.y, world.d, 1, size.y)};
}

// Light, cloth and edges, which make flat shapes look like things in a room.
#include <algorithm>
#include <cmath>

#include "painters.h"

using namespace Tone;

// Each grain covers two by two pixels, which also keeps the file small.
void Grain(Canvas& c, int strength) {
    // Cairo may still hold unfinished drawing, so the surface is flushed before its bytes are
    // touched, and marked dirty at the end so that cairo doesn't go on with old pixels.
    cairo_surface_flush(c.Surface());
    uint8_t* rows = cairo_image_surface_get_data(c.Surface());
    const int stride = cairo_image_surface_get_stride(c.Surface()), width = cairo_image_surface_get_width(c.Surface());
    // One offset for two columns. The extra entry serves odd widths: at width 5, x / 2 runs from 0
    // to 2 and there are three entries.
    std::vector<int> threads(width / 2 + 1);
    // The fixed seed gives the same grain on each run. It must not be zero, because the shifts
    // below would then yield only zeros.
    uint32_t seed = 0x2545F491;
    for (int y = 0; y < cairo_image_surface_get_height(c.Surface()); ++y) {
        for (int& thread : threads) {
            // Odd rows reuse the offsets of the row above, which makes a grain two pixels high.
            if (y % 2) break;
            seed ^= seed << 13, seed ^= seed >> 17, seed ^= seed << 5;
            // The shift leaves 24 bits, so the cast can't turn negative and the result lies
            // between 0 and `strength`.
            thread = static_cast<int>(seed >> 8) % (strength + 1);
        }
        for (int x = 0; x < width; ++x)
            for (int i = 0; i < 3; ++i) {
                uint8_t& part = rows[y * stride + x * 4 + i];
                // The same offset goes to all three colour bytes, so grain changes brightness
                // rather than hue. The fourth byte of the pixel stays as it is.
                part = static_cast<uint8_t>(std::min(255, part + threads[x / 2]));
            }
    }
    cairo_surface_mark_dirty(c.Surface());
}

// Rows lie half a step apart and odd ones start half a step further right. The index makes even
// rows alternate S and C, and odd rows H and D. `step` must be above zero, or the loops would not
// reach the far edge.
void Weave(Canvas& c, double step, double alpha) {
    static const char suits[] = "SHCD";
    for (int row = 0; row * step * 0.5 < c.h + step; ++row) {
        for (int column = 0; column * step < c.w + step; ++column) {
            const double x = column * step + (row % 2 ? step / 2 : 0), y = row * step * 0.5;
            Suit(c.New(), suits[(row + 2 * column) % 4], x, y, step * 0.2).Fill(kWhite.Alpha(alpha));
        }
    }
}

// Scaling turns the unit circle and its gradient into the same oval. Neither radius may be zero,
// as cairo can't draw with such a scale.
void Glow(Canvas& c, double x, double y, double rx, double ry, Color light) {
    c.At(x, y, 1, 0, [&] {
        cairo_scale(c.cr, rx, ry);
        c.New().Circle(0, 0, 1).Fill(
            Paint::Around(0, 0, 1, {light, light.Alpha(light.a * 0.55), light.Alpha(light.a * 0.18), light.Alpha(0)}));
    });
}

// Needs a path that is already set. The stroke is twice as wide as asked because the clip cuts off
// its outer half; restoring ends the clip.
void Bevel(Canvas& c, double width, double top, double bottom, double strength) {
    cairo_save(c.cr);
    cairo_clip_preserve(c.cr);
    c.Stroke(width * 2, Paint::Down(top, bottom,
                                    {kWhite.Alpha(0.55 * strength), kWhite.Alpha(0.1 * strength), kWhite.Alpha(0),
                                     kNight.Alpha(0.12 * strength), kNight.Alpha(0.45 * strength)}));
    cairo_restore(c.cr);
}

// Follows the path that the caller has set. A length of 10 gives stitches of 10 with gaps of 8, in
// a thread 2.4 thick. Restoring keeps the dashes out of later strokes.
void Stitches(Canvas& c, double length, Color thread) {
    const double dashes[] = {length, length * 0.8};
    cairo_save(c.cr);
    cairo_set_dash(c.cr, dashes, 2, 0);
    c.Stroke(length * 0.24, thread);
    cairo_restore(c.cr);
}

Paint Brass(double left, double right) {
    const Color dark = Color::Hex(0x8F5F12), gold = Color::Hex(0xD9A02B), light = Color::Hex(0xFFE9A8);
    return Paint::Across(left, right,
                         {dark, gold, light, gold, dark, gold, gold, light, gold, dark, gold, light, gold});
}

Color GameColor(int game) {
    static const std::map<int, Color> keys{
        {36, Color::Hex(0x6B4AA0)}, {37, Color::Hex(0xB4602A)}, {38, Color::Hex(0x2A62A8)}, {39, Color::Hex(0x17808A)},
        {40, Color::Hex(0x9C2F45)}, {41, Color::Hex(0x23895A)}, {51, Color::Hex(0x8A6A1E)}, {52, Color::Hex(0x5C7F2A)}};
    const auto key = keys.find(game);
    // Inside a painter, this puts the picture on the list of missing ones instead of ending the
    // run.
    if (key == keys.end()) throw Undrawn();
    return key->second;
}

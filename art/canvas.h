#pragma once
#include <cairo.h>

#include <array>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct Color {
    double r = 0, g = 0, b = 0, a = 1;
    static constexpr Color Hex(unsigned rgb, double alpha = 1) {
        return {(rgb >> 16 & 255) / 255., (rgb >> 8 & 255) / 255., (rgb & 255) / 255., alpha};
    }
    constexpr Color Alpha(double alpha) const { return {r, g, b, alpha}; }
};
constexpr Color Mix(Color a, Color b, double t) {
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

// The colours that many pictures share.
namespace Tone {
constexpr Color kInk = Color::Hex(0x2B2A26), kIvory = Color::Hex(0xFBF5E6), kCream = Color::Hex(0xF1E7CD),
                kSand = Color::Hex(0xCDBB8E), kGold = Color::Hex(0xFFC937), kLightGold = Color::Hex(0xFFE08A),
                kDarkGold = Color::Hex(0xC4850F), kFelt = Color::Hex(0x14573D), kLightFelt = Color::Hex(0x1F7A55),
                kDarkFelt = Color::Hex(0x0A3325), kGreen = Color::Hex(0x2F9163), kRed = Color::Hex(0xC8402F),
                kWhite = Color::Hex(0xFFFFFF), kNight = Color::Hex(0x06180F), kGrey = Color::Hex(0xA9A496),
                kSilver = Color::Hex(0xE7E7E7), kBlue = Color::Hex(0x2F6FA8), kViolet = Color::Hex(0x7A4FA3);
// A colour by its name, or as RRGGBB.
Color Named(std::string_view name);
}  // namespace Tone
constexpr Color Lighter(Color color, double t = 0.25) { return Mix(color, Tone::kWhite.Alpha(color.a), t); }
constexpr Color Darker(Color color, double t = 0.25) { return Mix(color, Tone::kNight.Alpha(color.a), t); }

// One colour, or a gradient of several.
class Paint {
public:
    Paint(Color color);
    static Paint Down(double top, double bottom, std::initializer_list<Color> colors);
    static Paint Across(double left, double right, std::initializer_list<Color> colors);
    static Paint Around(double x, double y, double radius, std::initializer_list<Color> colors);
    cairo_pattern_t* Get() const { return pattern_.get(); }

private:
    Paint(cairo_pattern_t* pattern, const std::vector<Color>& colors);
    std::shared_ptr<cairo_pattern_t> pattern_;
};

enum class Face { kSemiBold, kBold, kExtraBold };

// A picture in layout units, with y downwards. Shapes add to the current path. Painting keeps the path; New() starts
// another one.
class Canvas {
    cairo_surface_t* const surface_;

public:
    Canvas(double width, double height, double scale);
    Canvas(const Canvas&) = delete;
    ~Canvas();

    const double w, h, scale;
    cairo_t* const cr;

    Canvas& New();
    Canvas& Rect(double x, double y, double width, double height);
    Canvas& Round(double x, double y, double width, double height, double radius);
    Canvas& RoundTop(double x, double y, double width, double height, double radius);
    Canvas& Circle(double x, double y, double radius) { return Oval(x, y, radius, radius); }
    Canvas& Oval(double x, double y, double rx, double ry);
    // The points lie at `radius`, the dents between them at `inner`. The first point is at the top; `turn` moves it
    // clockwise, in degrees.
    Canvas& Star(double x, double y, int points, double radius, double inner, double turn = 0);
    Canvas& Poly(std::initializer_list<std::pair<double, double>> points);
    // M x y, L x y, C x y x y x y, Z: as in other drawing programs. O x y r: circle. E x y rx ry: oval. R x y w h r:
    // round rectangle. S x y points r inner: star. A x y r from to: arc, in degrees clockwise from the right. K x y n
    // from to: n rays around (x, y), between these two distances from it.
    Canvas& Shape(std::string_view path);
    // Text on one line, centred on (x, y) by its capitals. Text wider than `room` is made smaller; 0 sets no limit.
    Canvas& Words(std::string_view text, double x, double y, double size, double room = 0, Face face = Face::kBold);
    double WidthOf(std::string_view text, double size, Face face = Face::kBold);

    Canvas& Fill(const Paint& paint);
    Canvas& Stroke(double width, const Paint& paint);
    // Paints the path's shadow. Call this before painting the path itself.
    Canvas& Shadow(double blur, double down, Color color = Tone::kNight.Alpha(0.45));
    // Paints the shadow that falls into the path from its own edge.
    Canvas& Hollow(double blur, double down, Color color = Tone::kNight.Alpha(0.35));

    // Calls `draw` with the origin at (x, y), turned clockwise by `degrees` and scaled by `size`.
    void At(double x, double y, double size, double degrees, const std::function<void()>& draw);
    // Calls `draw`, which paints only inside the path. The path is lost.
    void Inside(const std::function<void()>& draw);
    // Calls `draw` and adds the result as one picture with the opacity `alpha`.
    void Faint(double alpha, const std::function<void()>& draw);

    cairo_surface_t* Surface() const { return surface_; }

private:
    void Blurred(double blur, double down, Color color, bool inner);
};

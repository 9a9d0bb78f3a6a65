/*
 * Draws shapes, text and soft shadows with cairo, in layout units that the scale turns into
 * pixels. Callers build up a path with the shape methods and then paint it in layers: painting
 * keeps the path, so one chain can cast a shadow, fill and stroke. Transformation, clip and path
 * live in the shared context. At and Inside save and restore the first two around their callback,
 * but not the path. Text becomes outlines in the same path, so it takes shadows and gradients like
 * a shape.
 */
#include "canvas.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>
#include <numbers>
#include <stdexcept>

namespace {

constexpr double kPi = std::numbers::pi;

// Runs a box filter once over a line. Three runs come close to a Gaussian blur.
void BlurLine(uint8_t* line, int count, int step, int radius, std::vector<uint8_t>& copy) {
    // The sums need the old values while the line is being overwritten, hence the copy. step is 1
    // for a row and the stride for a column.
    copy.resize(count);
    for (int i = 0; i < count; ++i) copy[i] = line[i * step];
    const auto at = [&](int i) { return i < 0 || i >= count ? 0 : copy[i]; };
    int sum = 0;
    for (int i = -radius; i <= radius; ++i) sum += at(i);
    for (int i = 0; i < count; ++i) {
        line[i * step] = static_cast<uint8_t>(sum / (2 * radius + 1));
        sum += at(i + radius + 1) - at(i - radius);
    }
}

void Blur(cairo_surface_t* mask, double blur) {
    // Three runs spread by three times the radius: a blur of 10 pixels gives radius 5 and reaches
    // 15 pixels. The minimum of 1 keeps even a tiny blur soft.
    const int radius = std::max(1, static_cast<int>(std::lround(blur / 2)));
    cairo_surface_flush(mask);
    uint8_t* data = cairo_image_surface_get_data(mask);
    const int width = cairo_image_surface_get_width(mask), height = cairo_image_surface_get_height(mask),
              stride = cairo_image_surface_get_stride(mask);
    std::vector<uint8_t> copy;
    for (int run = 0; run < 3; ++run) {
        for (int y = 0; y < height; ++y) BlurLine(data + y * stride, width, 1, radius, copy);
        for (int x = 0; x < width; ++x) BlurLine(data + x, height, stride, radius, copy);
    }
    cairo_surface_mark_dirty(mask);
}

// Text is laid out at this size and then scaled, which saves looking up the typefaces for each size.
constexpr double kTypeSize = 100;

// Owns one line of laid-out text. width and base, the distance from the top to the baseline, are
// measured at kTypeSize, so callers scale them.
struct Line {
    PangoLayout* layout;
    double width, base;
    Line(std::string_view text, Face face) {
        // Made once per thread and kept. Hinting is off so that widths grow in proportion to the
        // size, which the later scaling relies on.
        thread_local PangoContext* const context = [] {
            PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
            cairo_font_options_t* options = cairo_font_options_create();
            cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
            cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
            pango_cairo_context_set_font_options(made, options);
            cairo_font_options_destroy(options);
            return made;
        }();
        layout = pango_layout_new(context);
        PangoFontDescription* font = pango_font_description_from_string("Open Sans");
        pango_font_description_set_weight(font, face == Face::kExtraBold ? PANGO_WEIGHT_ULTRABOLD
                                                : face == Face::kBold    ? PANGO_WEIGHT_BOLD
                                                                         : PANGO_WEIGHT_SEMIBOLD);
        pango_font_description_set_absolute_size(font, kTypeSize * PANGO_SCALE);
        pango_layout_set_font_description(layout, font);
        pango_font_description_free(font);
        pango_layout_set_text(layout, text.data(), static_cast<int>(text.size()));
        PangoRectangle box;
        pango_layout_get_extents(layout, nullptr, &box);
        width = static_cast<double>(box.width) / PANGO_SCALE;
        base = static_cast<double>(pango_layout_get_baseline(layout)) / PANGO_SCALE;
    }
    Line(const Line&) = delete;
    ~Line() { g_object_unref(layout); }
};

}  // namespace

Color Tone::Named(std::string_view name) {
    static const std::map<std::string_view, Color> known{
        {"ink", kInk},           {"ivory", kIvory}, {"cream", kCream},
        {"sand", kSand},         {"gold", kGold},   {"lightgold", kLightGold},
        {"darkgold", kDarkGold}, {"felt", kFelt},   {"lightfelt", kLightFelt},
        {"darkfelt", kDarkFelt}, {"green", kGreen}, {"red", kRed},
        {"white", kWhite},       {"night", kNight}, {"grey", kGrey},
        {"silver", kSilver},     {"blue", kBlue},   {"violet", kViolet}};
    if (const auto found = known.find(name); found != known.end()) return found->second;
    // Checked first because strtoul would accept signs, leading blanks and trailing text. It takes
    // exactly six digits, without a # in front.
    if (name.size() != 6 || name.find_first_not_of("0123456789ABCDEFabcdef") != name.npos)
        throw std::runtime_error("unknown colour " + std::string(name));
    return Color::Hex(static_cast<unsigned>(std::strtoul(std::string(name).c_str(), nullptr, 16)));
}

Paint::Paint(Color color)
    : pattern_(cairo_pattern_create_rgba(color.r, color.g, color.b, color.a), cairo_pattern_destroy) {}

// Takes over the pattern. Copies of a Paint share it, and the last one frees it.
Paint::Paint(cairo_pattern_t* pattern, const std::vector<Color>& colors) : pattern_(pattern, cairo_pattern_destroy) {
    for (size_t i = 0; i < colors.size(); ++i) {
        const Color& c = colors[i];
        // Spreads the colours evenly: three lie at 0, 0.5 and 1. A single colour sits at 0, which
        // avoids dividing by 0.
        const double at = colors.size() < 2 ? 0 : static_cast<double>(i) / (colors.size() - 1);
        cairo_pattern_add_color_stop_rgba(pattern, at, c.r, c.g, c.b, c.a);
    }
}
Paint Paint::Down(double top, double bottom, std::initializer_list<Color> colors) {
    return {cairo_pattern_create_linear(0, top, 0, bottom), colors};
}
Paint Paint::Across(double left, double right, std::initializer_list<Color> colors) {
    return {cairo_pattern_create_linear(left, 0, right, 0), colors};
}
Paint Paint::Around(double x, double y, double radius, std::initializer_list<Color> colors) {
    return {cairo_pattern_create_radial(x, y, 0, x, y, radius), colors};
}

// surface_ is declared before cr, so it exists when cr is made from it. A width of 33.3 at scale
// 1.5 is rounded to 50 pixels.
Canvas::Canvas(double width, double height, double scale)
    : surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(std::lround(width * scale)),
                                          static_cast<int>(std::lround(height * scale)))),
      w(width),
      h(height),
      scale(scale),
      cr(cairo_create(surface_)) {
    cairo_scale(cr, scale, scale);
    cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
}

Canvas::~Canvas() {
    cairo_destroy(cr);
    cairo_surface_destroy(surface_);
}

Canvas& Canvas::New() { return cairo_new_path(cr), *this; }

Canvas& Canvas::Rect(double x, double y, double width, double height) {
    cairo_rectangle(cr, x, y, width, height);
    return *this;
}

Canvas& Canvas::Round(double x, double y, double width, double height, double radius) {
    // A larger radius would make the arcs overlap: 40 by 10 with radius 8 gets 5, which gives a
    // pill.
    const double r = std::min({radius, width / 2, height / 2});
    // Without a new sub-path, a line would join this shape to the point before it.
    cairo_new_sub_path(cr);
    cairo_arc(cr, x + width - r, y + r, r, -kPi / 2, 0);
    cairo_arc(cr, x + width - r, y + height - r, r, 0, kPi / 2);
    cairo_arc(cr, x + r, y + height - r, r, kPi / 2, kPi);
    cairo_arc(cr, x + r, y + r, r, kPi, kPi * 1.5);
    cairo_close_path(cr);
    return *this;
}

// Unlike Round, this takes the radius as given: it must fit into the height and half the width.
Canvas& Canvas::RoundTop(double x, double y, double width, double height, double radius) {
    cairo_new_sub_path(cr);
    cairo_arc(cr, x + width - radius, y + radius, radius, -kPi / 2, 0);
    cairo_line_to(cr, x + width, y + height);
    cairo_line_to(cr, x, y + height);
    cairo_arc(cr, x + radius, y + radius, radius, kPi, kPi * 1.5);
    cairo_close_path(cr);
    return *this;
}

Canvas& Canvas::Oval(double x, double y, double rx, double ry) {
    cairo_save(cr);
    cairo_translate(cr, x, y);
    cairo_scale(cr, rx, ry);
    cairo_new_sub_path(cr);
    cairo_arc(cr, 0, 0, 1, 0, 2 * kPi);
    cairo_close_path(cr);
    // The path is already fixed in the picture, so undoing the scale here keeps later strokes
    // evenly thick. rx and ry must not be 0: cairo refuses such a scale and stops drawing.
    cairo_restore(cr);
    return *this;
}

Canvas& Canvas::Star(double x, double y, int points, double radius, double inner, double turn) {
    cairo_new_sub_path(cr);
    for (int i = 0; i < points * 2; ++i) {
        // Tips and dents alternate: five points give ten corners, 36 degrees apart. As y grows
        // downwards, -kPi / 2 is the top.
        const double angle = kPi * i / points - kPi / 2 + turn * kPi / 180, r = i % 2 ? inner : radius;
        cairo_line_to(cr, x + r * std::cos(angle), y + r * std::sin(angle));
    }
    cairo_close_path(cr);
    return *this;
}

Canvas& Canvas::Poly(std::initializer_list<std::pair<double, double>> points) {
    cairo_new_sub_path(cr);
    for (const auto& [x, y] : points) cairo_line_to(cr, x, y);
    cairo_close_path(cr);
    return *this;
}

Canvas& Canvas::Shape(std::string_view path) {
    const std::string text(path);
    const char* at = text.c_str();
    const auto number = [&] {
        char* end = nullptr;
        const double value = std::strtod(at, &end);
        if (end == at) throw std::runtime_error("bad shape: " + text);
        at = end;
        return value;
    };
    static const std::map<char, int> counts{{'M', 2}, {'L', 2}, {'C', 6}, {'Z', 0}, {'O', 3},
                                            {'E', 4}, {'R', 5}, {'S', 5}, {'A', 5}, {'K', 5}};
    while (*at) {
        const char step = *at++;
        if (step == ' ') continue;
        const auto count = counts.find(step);
        if (count == counts.end()) throw std::runtime_error("bad shape: " + text);
        std::array<double, 6> n{};
        // strtod skips blanks itself, but takes an E between digits as an exponent: 2E3 reads as
        // 2000, so an oval needs a space before its letter.
        for (int i = 0; i < count->second; ++i) n[i] = number();
        switch (step) {
            case 'M':
                cairo_move_to(cr, n[0], n[1]);
                break;
            case 'L':
                cairo_line_to(cr, n[0], n[1]);
                break;
            case 'C':
                cairo_curve_to(cr, n[0], n[1], n[2], n[3], n[4], n[5]);
                break;
            case 'Z':
                cairo_close_path(cr);
                break;
            case 'O':
                Circle(n[0], n[1], n[2]);
                break;
            case 'E':
                Oval(n[0], n[1], n[2], n[3]);
                break;
            case 'R':
                Round(n[0], n[1], n[2], n[3], n[4]);
                break;
            case 'S':
                Star(n[0], n[1], static_cast<int>(n[2]), n[3], n[4]);
                break;
            case 'A':
                cairo_new_sub_path(cr);
                cairo_arc(cr, n[0], n[1], n[2], n[3] * kPi / 180, n[4] * kPi / 180);
                break;
            case 'K':
                // Starts at the top and goes clockwise: 4 rays point up, right, down and left.
                // Each is an open line, which shows only when stroked.
                for (int i = 0; i < n[2]; ++i) {
                    const double x = std::sin(i * 2 * kPi / n[2]), y = -std::cos(i * 2 * kPi / n[2]);
                    cairo_move_to(cr, n[0] + x * n[3], n[1] + y * n[3]);
                    cairo_line_to(cr, n[0] + x * n[4], n[1] + y * n[4]);
                }
                break;
        }
    }
    return *this;
}

double Canvas::WidthOf(std::string_view text, double size, Face face) {
    return Line(text, face).width * size / kTypeSize;
}

Canvas& Canvas::Words(std::string_view text, double x, double y, double size, double room, Face face) {
    const Line line(text, face);
    // Text that is 400 wide at size 100 gets 60 / 400 * 100 = 15 in a room of 60. The 0.01 avoids
    // dividing by 0 for empty text.
    if (room > 0) size = std::min(size, room / std::max(0.01, line.width) * kTypeSize);
    constexpr double kCapitals = 0.714;  // height of capitals in this typeface, as a share of the type size
    cairo_save(cr);
    cairo_translate(cr, x, y);
    cairo_scale(cr, size / kTypeSize, size / kTypeSize);
    // Pango starts at the layout's top left corner. Subtracting base puts the baseline 35.7 below
    // the centre, which is half the height of the capitals.
    cairo_move_to(cr, -line.width / 2, kTypeSize * kCapitals / 2 - line.base);
    pango_cairo_layout_path(cr, line.layout);
    cairo_restore(cr);
    return *this;
}

Canvas& Canvas::Fill(const Paint& paint) {
    cairo_set_source(cr, paint.Get());
    cairo_fill_preserve(cr);
    return *this;
}

Canvas& Canvas::Stroke(double width, const Paint& paint) {
    cairo_set_source(cr, paint.Get());
    cairo_set_line_width(cr, width);
    cairo_stroke_preserve(cr);
    return *this;
}

// Draws the path into an alpha mask, blurs that and paints the colour through it. blur and down
// follow the canvas's scale only, not the size given to At.
void Canvas::Blurred(double blur, double down, Color color, bool inner) {
    // Blurs only the part of the picture that the path and its soft edge can reach.
    double x0, y0, x1, y1;
    cairo_matrix_t plane;
    cairo_path_t* path = cairo_copy_path(cr);
    cairo_get_matrix(cr, &plane);
    cairo_save(cr);
    // Without the drawing's own matrix, the extents come out in pixels.
    cairo_identity_matrix(cr);
    cairo_path_extents(cr, &x0, &y0, &x1, &y1);
    cairo_restore(cr);
    // Leaves room for the soft edge: a blur of 10 pixels spreads by 15, and this allows 22.
    const double reach = blur * scale * 2 + 2;
    const int left = std::max(0, static_cast<int>(x0 - reach)), top = std::max(0, static_cast<int>(y0 - reach)),
              right = std::min(cairo_image_surface_get_width(surface_), static_cast<int>(x1 + reach)),
              bottom = std::min(cairo_image_surface_get_height(surface_), static_cast<int>(y1 + reach + down * scale));
    if (right > left && bottom > top) {
        cairo_surface_t* mask = cairo_image_surface_create(CAIRO_FORMAT_A8, right - left, bottom - top);
        cairo_t* on = cairo_create(mask);
        if (inner) {
            // For an inner shadow, everything but the path is opaque, so the blur seeps in from
            // outside.
            cairo_paint(on);
            cairo_set_operator(on, CAIRO_OPERATOR_CLEAR);
        }
        // Shifting before the drawing's matrix is applied keeps the shift in pixels and straight
        // down, even when At has turned the drawing.
        cairo_translate(on, -left, down * scale - top);
        cairo_transform(on, &plane);
        cairo_append_path(on, path);
        cairo_fill(on);
        cairo_destroy(on);
        Blur(mask, blur * scale);

        cairo_save(cr);
        if (inner) cairo_clip_preserve(cr);
        cairo_identity_matrix(cr);
        cairo_set_source_rgba(cr, color.r, color.g, color.b, color.a);
        cairo_mask_surface(cr, mask, left, top);
        cairo_restore(cr);
        cairo_surface_destroy(mask);
    }
    // Puts the same path back, so that the caller can go on to fill or stroke it.
    cairo_new_path(cr);
    cairo_append_path(cr, path);
    cairo_path_destroy(path);
}

Canvas& Canvas::Shadow(double blur, double down, Color color) { return Blurred(blur, down, color, false), *this; }
Canvas& Canvas::Hollow(double blur, double down, Color color) { return Blurred(blur, down, color, true), *this; }

void Canvas::At(double x, double y, double size, double degrees, const std::function<void()>& draw) {
    cairo_save(cr);
    // In this order, the drawing turns and grows around (x, y). size must not be 0, as in Oval.
    cairo_translate(cr, x, y);
    cairo_rotate(cr, degrees * kPi / 180);
    cairo_scale(cr, size, size);
    draw();
    cairo_restore(cr);
}

void Canvas::Inside(const std::function<void()>& draw) {
    cairo_save(cr);
    cairo_clip(cr);
    draw();
    cairo_restore(cr);
}

void Canvas::Faint(double alpha, const std::function<void()>& draw) {
    // Painting into a group first keeps overlaps even: two shapes painted singly at 0.5 would
    // reach 0.75 where they meet.
    cairo_push_group(cr);
    draw();
    cairo_pop_group_to_source(cr);
    cairo_paint_with_alpha(cr, alpha);
}

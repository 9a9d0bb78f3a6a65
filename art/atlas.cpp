/*
 * Packs separate pictures into one PNG, with a JSON that tells where each of them lies. Canvas
 * drawings first become pixels with straight alpha, and clear pixels along edges borrow a colour.
 * Pack sorts the pieces by height, lets LayOut run a fresh Skyline over them and copies each piece
 * to its spot. Spots match pieces by index, so the pieces must keep their order after the layout.
 */
#include "atlas.h"

#include <png.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace {

constexpr int kLargest = 2048, kPadding = 2;

struct Spot {
    int x, y;
};

// Finds places for pieces. The steps are the upper edge of the free space, from left to right. Each piece goes as far
// up as it can.
class Skyline {
public:
    explicit Skyline(int width) : width_(width), steps_{{0, 0}} {}

    Spot Add(int width, int height) {
        size_t best = 0;
        // If the piece is wider than the whole line, no step fits and this stays at 4096. That
        // pushes bottom past kLargest, which Pack reports as too full.
        int lowest = kLargest * 2;
        for (size_t i = 0; i < steps_.size() && steps_[i].x + width <= width_; ++i)
            if (const int y = Floor(i, width); y < lowest) lowest = y, best = i;
        const int x = steps_[best].x, end = x + width;
        size_t last = best;
        while (last + 1 < steps_.size() && steps_[last + 1].x <= end) ++last;
        const Spot rest{end, steps_[last].y};
        steps_.erase(steps_.begin() + best, steps_.begin() + last + 1);
        if (end < width_) steps_.insert(steps_.begin() + best, rest);
        // Goes in before the rest, which keeps the steps sorted by x.
        steps_.insert(steps_.begin() + best, {x, lowest + height});
        bottom = std::max(bottom, lowest + height);
        return {x, lowest};
    }
    int bottom = 0;

private:
    int Floor(size_t from, int width) const {
        int y = 0;
        for (size_t i = from; i < steps_.size() && steps_[i].x < steps_[from].x + width; ++i)
            y = std::max(y, steps_[i].y);
        return y;
    }
    const int width_;
    std::vector<Spot> steps_;
};

std::vector<Spot> LayOut(const std::vector<Piece>& pieces, int width, int& height) {
    Skyline line(width);
    std::vector<Spot> spots;
    for (const Piece& piece : pieces)
        spots.push_back(line.Add(piece.pixels.width + 2 * kPadding, piece.pixels.height + 2 * kPadding));
    height = line.bottom;
    return spots;
}

// Also repeats the outermost pixels in the padding, so that neighbouring pieces don't bleed in.
void Place(const Pixels& from, Pixels& to, Spot spot) {
    for (int y = -kPadding; y < from.height + kPadding; ++y) {
        // Padding reads the nearest edge pixel: in a picture 10 wide, x = -2 reads column 0 and x
        // = 11 reads column 9. The picture needs at least one pixel each way.
        const int row = std::clamp(y, 0, from.height - 1);
        for (int x = -kPadding; x < from.width + kPadding; ++x)
            std::memcpy(to.At(spot.x + kPadding + x, spot.y + kPadding + y),
                        from.At(std::clamp(x, 0, from.width - 1), row), 4);
    }
}

// Gives clear pixels the colour of a visible neighbour, so that scaled pictures keep clean edges.
void Bleed(Pixels& pixels) {
    const auto lend = [&](const uint8_t* from, int x, int y) {
        if (x < 0 || y < 0 || x >= pixels.width || y >= pixels.height) return;
        uint8_t* to = pixels.At(x, y);
        // Alpha stays 0, so a borrowed colour isn't lent on and reaches one pixel only. With
        // several visible neighbours, the last one in reading order wins.
        if (!to[3]) std::memcpy(to, from, 3);
    };
    for (int y = 0; y < pixels.height; ++y) {
        for (int x = 0; x < pixels.width; ++x) {
            const uint8_t* at = pixels.At(x, y);
            if (at[3]) lend(at, x - 1, y), lend(at, x + 1, y), lend(at, x, y - 1), lend(at, x, y + 1);
        }
    }
}

}  // namespace

Pixels::Pixels(const Canvas& canvas)
    : Pixels(cairo_image_surface_get_width(canvas.Surface()), cairo_image_surface_get_height(canvas.Surface())) {
    cairo_surface_flush(canvas.Surface());
    const uint8_t* rows = cairo_image_surface_get_data(canvas.Surface());
    const int stride = cairo_image_surface_get_stride(canvas.Surface());
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            uint32_t p;
            std::memcpy(&p, rows + y * stride + x * 4, 4);
            const uint32_t alpha = p >> 24;
            if (!alpha) continue;
            // Cairo stores colours multiplied by alpha. This divides again and rounds: 64 at alpha
            // 128 gives (16320 + 64) / 128 = 128.
            const auto straight = [&](uint32_t v) {
                return static_cast<uint8_t>(std::min(255u, ((v & 255) * 255 + alpha / 2) / alpha));
            };
            uint8_t* to = At(x, y);
            to[0] = straight(p >> 16), to[1] = straight(p >> 8), to[2] = straight(p),
            to[3] = static_cast<uint8_t>(alpha);
        }
    }
    Bleed(*this);
}

std::string Pixels::Png() const {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    // Room for the worst case. The call below sets size to the bytes really written; its row step
    // of 0 means rows without gaps.
    std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = bytes.size();
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, data.data(), 0, nullptr))
        throw std::runtime_error(image.message);
    bytes.resize(size);
    return bytes;
}

Sheet Pack(std::vector<Piece> pieces, double scale) {
    std::stable_sort(pieces.begin(), pieces.end(),
                     [](const Piece& a, const Piece& b) { return a.pixels.height > b.pixels.height; });
    double area = 0;
    int widest = 0;
    for (const Piece& piece : pieces) {
        // The 4 is 2 * kPadding and has to change with it.
        area += (piece.pixels.width + 4.) * (piece.pixels.height + 4.);
        widest = std::max(widest, piece.pixels.width + 2 * kPadding);
    }
    // Aims at a square with 5% to spare: 100 pieces of 60 by 60 take 100 * 64 * 64 = 409600, which
    // gives a width of 655, ten pieces to a row and a height of 640.
    int width = std::min(kLargest, std::max(widest, static_cast<int>(std::sqrt(area * 1.05)))), height = 0;
    std::vector<Spot> spots = LayOut(pieces, width, height);
    // Tries again at full width. Spots depend on the width, so all of them are replaced.
    if (height > kLargest) spots = LayOut(pieces, width = kLargest, height);
    if (height > kLargest || width > kLargest)
        throw std::runtime_error("is too full for one picture (" + std::to_string(height) +
                                 " high): split it by theme");

    Pixels all(width, height);
    nlohmann::ordered_json sprites;
    for (size_t i = 0; i < pieces.size(); ++i) {
        const Piece& piece = pieces[i];
        Place(piece.pixels, all, spots[i]);
        const int* cut = piece.slice;
        // Names must differ: a repeated name replaces the earlier entry.
        sprites[piece.name] = {spots[i].x + kPadding,
                               spots[i].y + kPadding,
                               piece.pixels.width,
                               piece.pixels.height,
                               cut[0],
                               cut[1],
                               cut[2],
                               cut[3]};
    }
    return {all.Png(), nlohmann::ordered_json{{"scale", scale}, {"sprites", sprites}}.dump()};
}

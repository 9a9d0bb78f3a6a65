/*
 * Builds lists of coloured corners, four for each quad, from rectangles, round rectangles and
 * sprites. Start empties the mesh, the setters then choose texture, cut and snapping, and both Add
 * functions and AddRound end in AddQuad, which appends to vertices_. Carry overwrites these
 * corners with their positions in another plane, so it has to follow the last addition. Heights
 * grow upwards in a plane but downwards in a texture, which is why top and bottom swap wherever
 * the two meet.
 */
#include "engine/draw/mesh.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <tuple>

#include "engine/draw/resources.h"
#include "engine/widgets/painter.h"

namespace {

// Moves an upright plane's origin to the nearest whole pixel, as the painter does for text.
Affine OnWholePixels(Affine place) {
    // A turned or skewed plane stays as it is. Otherwise x and y count in halves of the picture's
    // height from its middle: at 1920 x 1080, x = 0.101 is pixel 960 + 54.54, which rounds to 1015
    // and gives 55 / 540. Rounding the sum rather than the offset also suits odd sizes, whose
    // middle lies on half a pixel.
    if (place.b != 0 || place.c != 0) return place;
    const Vec2 middle = Painter::Size() * 0.5f;
    place.x = (std::round(middle.x + place.x * middle.y) - middle.x) / middle.y;
    place.y = (middle.y - std::round(middle.y - place.y * middle.y)) / middle.y;
    return place;
}

uint8_t Byte(float share) { return static_cast<uint8_t>(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); }

// Divides a rectangle's width or height into border, middle and other border, and returns the four positions where they
// begin and end. Borders that don't fit shrink.
std::array<float, 4> Stretches(float from, float to, float border, float otherBorder) {
    const float room = to - from, borders = border + otherBorder;
    // Borders of 8 and 12 in a room of 10 shrink by half, which gives 0, 4, 4, 10 and an empty
    // middle. The second condition prevents a division by zero if the room is negative and there
    // are no borders.
    const float fit = borders > room && borders > 0 ? room / borders : 1;
    return {from, from + border * fit, to - otherBorder * fit, to};
}

}  // namespace

SDL_Color Mesh::Bytes(const Color& color) { return {Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a)}; }

void Mesh::Start(const Color& tint) {
    vertices_.clear();
    texture_ = nullptr;
    snaps_ = false;
    cut_.reset();
    // The alpha is left out here because Carry multiplies it in for all corners at once.
    tint_ = Bytes({tint.r, tint.g, tint.b, 1});
}

void Mesh::Carry(const Affine& from, const Affine& to, float alpha) {
    // The flag is used up here, so a second Carry doesn't round again.
    const Affine place = std::exchange(snaps_, false) ? OnWholePixels(from) : from;
    for (SDL_Vertex& corner : vertices_) {
        const Vec2 at = to.Back(place({corner.position.x, corner.position.y}));
        corner.position = {at.x, at.y};
        corner.color.a = static_cast<uint8_t>(static_cast<float>(corner.color.a) * std::clamp(alpha, 0.f, 1.f));
    }
}

void Mesh::AddQuad(const std::array<Corner, 4>& corners, SDL_Color color) {
    for (const Corner& corner : corners)
        vertices_.push_back({{corner.at.x, corner.at.y}, color, {corner.from.x, corner.from.y}});
}

void Mesh::Add(const Box& at, const std::array<float, 4>& part) {
    auto [left, bottom, right, top] = at;
    auto [u, v, endU, endV] = part;
    if (cut_) {
        // If 0 to 10 is cut at 6 from above, v moves by 4 tenths of the part's height. A box
        // without width or height divides by zero here, but returns below before the result is
        // used.
        const float perX = (endU - u) / (right - left), perY = (endV - v) / (top - bottom);
        const Box kept{std::max(left, (*cut_)[0]), std::max(bottom, (*cut_)[1]), std::min(right, (*cut_)[2]),
                       std::min(top, (*cut_)[3])};
        if (!(kept[0] < kept[2] && kept[1] < kept[3])) return;
        u += (kept[0] - left) * perX, endU += (kept[2] - right) * perX;
        v += (top - kept[3]) * perY, endV += (bottom - kept[1]) * perY;
        std::tie(left, bottom, right, top) = std::tuple_cat(kept);
    }
    AddQuad({{{{left, top}, {u, v}},
              {{right, top}, {endU, v}},
              {{right, bottom}, {endU, endV}},
              {{left, bottom}, {u, endV}}}});
}

// Draws a fan around the middle and a rim that fades out, because without the rim the corners would be jagged.
void Mesh::AddRound(const Box& at, const std::array<float, 4>& part, float radius) {
    constexpr int kSteps = 8;  // around each corner
    constexpr float kSoft = 0.6f, kQuarter = std::numbers::pi_v<float> / 2;
    const auto [left, bottom, right, top] = at;
    const float perX = (part[2] - part[0]) / (right - left), perY = (part[3] - part[1]) / (top - bottom);
    const auto corner = [&](float x, float y) {
        return Corner{{x, y}, {part[0] + (x - left) * perX, part[1] + (top - y) * perY}};
    };
    std::vector<Corner> body, rim;
    // Goes counterclockwise from the upper right corner with nine points for each. The straight
    // sides come from joining one corner's last point to the next one's first.
    for (int side = 0; side < 4; ++side) {
        const float x = side == 0 || side == 3 ? right - radius : left + radius;
        const float y = side < 2 ? top - radius : bottom + radius;
        for (int i = 0; i <= kSteps; ++i) {
            const float angle = (static_cast<float>(side) + static_cast<float>(i) / kSteps) * kQuarter;
            const Vec2 way{std::cos(angle), std::sin(angle)};
            body.push_back(corner(x + way.x * (radius - kSoft), y + way.y * (radius - kSoft)));
            rim.push_back(corner(x + way.x * (radius + kSoft), y + way.y * (radius + kSoft)));
        }
    }
    const Corner middle = corner((left + right) / 2, (bottom + top) / 2);
    for (size_t i = 0; i < body.size(); ++i) {
        const size_t next = (i + 1) % body.size();
        AddQuad({middle, body[i], body[next], middle});
        AddQuad({body[i], rim[i], rim[next], body[next]});
        // Of the last four corners, the second and third are the ones on the rim.
        for (const size_t faded : {3, 2}) vertices_[vertices_.size() - faded].color.a = 0;
    }
}

void Mesh::Add(const Box& at, const SpriteInfo& sprite) {
    Texture* texture = sprite.texture.get();
    if (!texture) return;
    SetTexture(texture);
    const float w = 1.f / texture->width, h = 1.f / texture->height;
    const float left = sprite.x * w, right = (sprite.x + sprite.width) * w;
    const float top = sprite.y * h, bottom = (sprite.y + sprite.height) * h;
    if (!sprite.left && !sprite.top && !sprite.right && !sprite.bottom) return Add(at, {left, top, right, bottom});

    const auto x = Stretches(at[0], at[2], sprite.left / sprite.scale, sprite.right / sprite.scale);
    const auto y = Stretches(at[1], at[3], sprite.bottom / sprite.scale, sprite.top / sprite.scale);
    // Rows count from the bottom as y does, so v falls from row to row. Borders that Stretches has
    // shrunk still show their whole part of the texture, only smaller.
    const std::array u{left, left + sprite.left * w, right - sprite.right * w, right};
    const std::array v{bottom, bottom - sprite.bottom * h, top + sprite.top * h, top};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            if (x[column] < x[column + 1] && y[row] < y[row + 1])
                Add({x[column], y[row], x[column + 1], y[row + 1]}, {u[column], v[row + 1], u[column + 1], v[row]});
}

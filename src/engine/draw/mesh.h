#pragma once
#include <SDL_render.h>

#include <array>
#include <optional>
#include <vector>

#include "engine/base/ref.h"
#include "engine/base/vec.h"

class Texture;
struct SpriteInfo;

// Left, bottom, right, top in a plane whose y grows upwards.
using Box = std::array<float, 4>;

// What a widget shows: quads in its own plane, all cut from one texture. The widget's tint colours them.
class Mesh {
public:
    struct Corner {
        Vec2 at;    // in the widget's plane
        Vec2 from;  // in the texture, as shares of its width and height from the upper left
    };

    Mesh() = default;
    // Empty again.
    void Start(const Color& tint);

    // None: plain colour.
    void SetTexture(Texture* texture) { texture_ = texture; }
    void AddQuad(const std::array<Corner, 4>& corners) { AddQuad(corners, tint_); }
    // A colour of its own in place of the tint.
    void AddQuad(const std::array<Corner, 4>& corners, SDL_Color color);
    // A part of the texture (shares; upper left, lower right) over an upright rectangle.
    void Add(const Box& at, const std::array<float, 4>& part = {0, 0, 1, 1});
    // The same with round corners; these are not cut.
    void AddRound(const Box& at, const std::array<float, 4>& part, float radius);
    // A sprite of an atlas; its borders keep their size.
    void Add(const Box& at, const SpriteInfo& sprite);

    // Whatever upright is added from here on is cut at these bounds.
    void CutAt(const Box& bounds) { cut_ = bounds; }
    // Places stay on whole pixels, so that text is crisp.
    void SnapToPixels() { snaps_ = true; }

    // What was drawn in one plane, as it looks from another one, faded.
    void Carry(const Affine& from, const Affine& to, float alpha);

    static SDL_Color Bytes(const Color& color);
    SDL_Color Tint() const { return tint_; }
    size_t Quads() const { return vertices_.size() / 4; }

private:
    friend class Painter;
    std::vector<SDL_Vertex> vertices_;
    Texture* texture_ = nullptr;
    SDL_Color tint_{};
    std::optional<Box> cut_;
    bool snaps_ = false;
};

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

// The quads that a widget draws, in its own plane and all from one texture.
class Mesh {
public:
    struct Corner {
        Vec2 at;    // in the widget's plane
        Vec2 from;  // in the texture, as shares of its width and height from the upper left
    };

    Mesh() = default;
    // Resets the mesh and sets the tint, without its alpha.
    void Start(const Color& tint);

    // Without a texture (null) the quads have plain colours.
    void SetTexture(Texture* texture) { texture_ = texture; }
    void AddQuad(const std::array<Corner, 4>& corners) { AddQuad(corners, tint_); }
    // Adds a quad in its own colour instead of the tint.
    void AddQuad(const std::array<Corner, 4>& corners, SDL_Color color);
    // Fills an upright rectangle with a part of the texture, given in shares of its size: left, top, right, bottom.
    void Add(const Box& at, const std::array<float, 4>& part = {0, 0, 1, 1});
    // Fills a rectangle with round corners in the same way. CutAt has no effect on it.
    void AddRound(const Box& at, const std::array<float, 4>& part, float radius);
    // Stretches a sprite over the rectangle; the sprite's borders keep their size if they fit.
    void Add(const Box& at, const SpriteInfo& sprite);

    // Cuts everything that Add adds from now on at these bounds.
    void CutAt(const Box& bounds) { cut_ = bounds; }
    // Puts the widget's own place on a whole pixel, unless the widget is turned. Text needs that to be crisp.
    void SnapToPixels() { snaps_ = true; }

    // Converts the quads from one plane to another, so that they stay where they are on the screen, and fades them.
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

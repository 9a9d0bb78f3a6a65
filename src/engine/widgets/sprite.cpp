/*
 * Holds the widgets that draw images: atlas sprites that can be partly filled, whole textures and
 * progress bars. Setters store the new state and call Redraw, mostly after checking that something
 * changed, and the geometry is made later in Draw. Without an atlas, texture or matching sprite,
 * Draw adds nothing for it. Amounts are limited to 0..1 before they are compared, so values beyond
 * an end don't cause repeated redraws.
 */
#include "engine/widgets/sprite.h"

#include <algorithm>
#include <cmath>

namespace {

// Limits a value to 0..1. NaN counts as 0.
float Share(float value) { return value > 0 ? std::min(value, 1.f) : 0; }

}  // namespace

void Sprite::SetAtlas(std::string_view atlas) {
    atlas_ = Resources::FindAtlas(atlas);
    // The pointer leads into the old atlas, so it must be dropped with it; Info looks the name up
    // again.
    info_ = nullptr;
    Redraw();
}

const std::string& Sprite::AtlasName() const {
    static const std::string none;
    return atlas_ ? atlas_->name : none;
}

void Sprite::SetSprite(std::string_view name) {
    if (name_ == name) return;
    name_ = name;
    info_ = nullptr;
    Redraw();
}

void Sprite::SetFill(Fill kind, float amount) {
    amount = Share(amount);
    if (fill_ == kind && amount_ == amount) return;
    fill_ = kind;
    amount_ = amount;
    Redraw();
}

const SpriteInfo* Sprite::Info() {
    if (!atlas_) return nullptr;
    // Only a found sprite is remembered. An unknown name is searched for again at each call.
    if (!info_) info_ = atlas_->Find(name_);
    return info_;
}

void Sprite::MakePixelPerfect() {
    const SpriteInfo* info = Info();
    if (!info) return;
    const Vec2 size = info->NaturalSize();
    SetSize(static_cast<int>(std::lround(size.x)), static_cast<int>(std::lround(size.y)));
}

void Sprite::Draw(Mesh& mesh) {
    const SpriteInfo* sprite = Info();
    if (!sprite) return;
    Box box = Bounds();
    if (fill_ == Fill::kRadial && amount_ < 1) return DrawPie(mesh, *sprite);
    // Only the cut box shrinks, while the sprite is still added with its full bounds, so its
    // picture isn't squeezed. For a box from -40 to 40 and an amount of 0.25, the cut ends at -20.
    if (fill_ == Fill::kHorizontal) box[2] = Mix(box[0], box[2], amount_);
    if (fill_ == Fill::kVertical) box[3] = Mix(box[1], box[3], amount_);
    if (fill_ != Fill::kNone) mesh.CutAt(box);
    mesh.Add(Bounds(), *sprite);
}

// Draws triangles from the middle to the edge; at each corner a new one begins.
void Sprite::DrawPie(Mesh& mesh, const SpriteInfo& sprite) const {
    Texture* texture = sprite.texture.get();
    if (!texture) return;
    mesh.SetTexture(texture);
    const auto [left, bottom, right, top] = Bounds();
    // `at` runs from −1 to 1 in both directions, y upwards.
    const auto corner = [&, &left = left, &bottom = bottom, &right = right, &top = top](Vec2 at) {
        // Turns -1..1 into shares of the box. Rows of the texture count from the top, so y is
        // flipped for the texture's place.
        const float x = (at.x + 1) / 2, y = (at.y + 1) / 2;
        return Mesh::Corner{
            {Mix(left, right, x), Mix(bottom, top, y)},
            {(sprite.x + sprite.width * x) / texture->width, (sprite.y + sprite.height * (1 - y)) / texture->height}};
    };
    // Returns the point of the edge at this many eighths of a turn, clockwise from the top.
    const auto edge = [&](float eighths) {
        // Dividing by the larger part pushes the point from the circle out to the square: one
        // eighth gives (0.707, 0.707), which becomes the corner (1, 1).
        const float angle = eighths * 0.785398163f, x = std::sin(angle), y = std::cos(angle);
        return corner(Vec2{x, y} * (1 / std::max(std::abs(x), std::abs(y))));
    };
    const float end = amount_ * 8;
    for (float from = 0; from < end;) {
        // Corners lie at 1, 3, 5 and 7 eighths, so the first step is 1 and later ones are 2; a
        // longer step would cut a corner off. An amount of 0.5 gives 0 to 1, 1 to 3 and 3 to 4.
        // The last point is passed twice because a quad needs four.
        const float to = std::min(end, from == 0 ? 1 : from + 2);
        mesh.AddQuad({corner({0, 0}), edge(from), edge(to), edge(to)});
        from = to;
    }
}

void Picture::SetTexture(Ref<Texture> texture) {
    if (texture_ == texture && texture) return;
    texture_ = std::move(texture);
    Redraw();
}

void Picture::SetTexture(std::string_view resource) { SetTexture(Ref<Texture>(Resources::FindTexture(resource))); }

void Picture::SetCrop(std::array<float, 4> part) {
    crop_ = part;
    Redraw();
}

void Picture::SetRadius(float radius) {
    radius_ = radius;
    Redraw();
}

void Picture::MakePixelPerfect() {
    if (texture_) SetSize(texture_->width, texture_->height);
}

void Picture::Draw(Mesh& mesh) {
    if (!texture_) return;
    mesh.SetTexture(texture_.get());
    // The crop holds a size, but the mesh is given two opposite corners: {0.25, 0, 0.5, 1} becomes
    // {0.25, 0, 0.75, 1}.
    const std::array part{crop_[0], crop_[1], crop_[0] + crop_[2], crop_[1] + crop_[3]};
    radius_ > 0 ? mesh.AddRound(Bounds(), part, radius_) : mesh.Add(Bounds(), part);
}

void Bar::SetValue(float value) {
    value = Share(value);
    if (value_ == value) return;
    value_ = value;
    Redraw();
}

void Bar::SetSprites(std::string_view atlas, std::string_view back, std::string_view fill) {
    atlas_ = Resources::FindAtlas(atlas);
    back_ = back;
    front_ = fill;
    Redraw();
}

void Bar::Draw(Mesh& mesh) {
    if (!atlas_) return;
    Box box = Bounds();
    if (const SpriteInfo* back = atlas_->Find(back_)) mesh.Add(box, *back);
    box[2] = Mix(box[0], box[2], value_);
    // At 0 the front is left out instead of being added without a width.
    const SpriteInfo* front = value_ > 0 ? atlas_->Find(front_) : nullptr;
    if (front) mesh.Add(box, *front);
}

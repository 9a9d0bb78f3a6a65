/*
 * Draws a card as layers of textured quads within the same bounds: paper, the picture and a
 * coloured mark. The tint is split for this: its brightness goes to the picture, while its colour
 * shows only on the paper and the mark.
 */
#include "ui/widgets/card_sprite.h"

#include <algorithm>
#include <cmath>

namespace {

void Add(Mesh& mesh, const Box& at, const SpriteInfo* picture, const Color& tint) {
    Texture* sheet = picture ? picture->texture.get() : nullptr;
    // A layer whose picture the atlas lacks is left out.
    if (!sheet) return;
    mesh.SetTexture(sheet);
    const auto corner = [&](float x, float y) {
        return Mesh::Corner{{Mix(at[0], at[2], x), Mix(at[3], at[1], y)},
                            {(picture->x + picture->width * x) / static_cast<float>(sheet->width),
                             (picture->y + picture->height * y) / static_cast<float>(sheet->height)}};
    };
    mesh.AddQuad({corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)}, Mesh::Bytes(tint));
}

// Whether the card needs paper below it. Backs and golden aces have a background of their own.
bool IsOnPaper(const std::string& face) {
    constexpr int kFaces = 52;
    return std::atoi(face.c_str()) <= kFaces;
}

}  // namespace

void CardSprite::Draw(Mesh& mesh) {
    const Atlas* cards = Resources::FindAtlas(AtlasName());
    const SpriteInfo* ink = cards ? cards->Find(SpriteName()) : nullptr;
    if (!ink) return;
    const Color tint{Tint().r, Tint().g, Tint().b};
    const float light = std::max({tint.r, tint.g, tint.b}), colour = light - std::min({tint.r, tint.g, tint.b});
    if (IsOnPaper(SpriteName())) Add(mesh, Bounds(), cards->Find("PAPER"), tint);
    Add(mesh, Bounds(), ink, {light, light, light});
    if (colour <= 0) return;
    // The strongest channel stays and the others fall, which deepens the colour: a tint of 1, 0.8,
    // 0.5 gives 1, 0.512, 0.125. The return above keeps `light` from being 0 here.
    const auto strong = [=](float share) { return light * std::pow(share / light, 3.f); };
    Add(mesh, Bounds(), cards->Find("MARK"),
        {strong(tint.r), strong(tint.g), strong(tint.b), std::min(1.f, 4 * colour)});
}

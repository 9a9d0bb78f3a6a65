#pragma once
#include "engine/widgets/sprite.h"

// A playing card, usually drawn as ink on paper. A coloured tint marks the card: it colours the paper and adds a frame.
// A grey tint darkens the whole card.
class CardSprite : public Sprite {
public:
    explicit CardSprite(std::string_view atlas, Vec2 size = {142, 196}, int depth = 0) {
        SetAtlas(atlas);
        SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
        SetDepth(depth);
    }

protected:
    void Draw(Mesh& mesh) override;
};

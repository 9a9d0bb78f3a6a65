#pragma once
#include "engine/widgets/sprite.h"

// A playing card is ink on paper: a coloured tint marks it by its paper and a frame, and the ink keeps its colours. A
// grey one shades all of it.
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

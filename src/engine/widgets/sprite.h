#pragma once
#include <array>

#include "engine/draw/resources.h"
#include "engine/widgets/widget.h"

// Shows a sprite of an atlas. An empty or unknown name draws nothing.
class Sprite : public Widget {
public:
    enum class Fill { kNone, kHorizontal, kVertical, kRadial };  // from the left, from below, clockwise from the top

    void SetAtlas(std::string_view atlas);
    const std::string& AtlasName() const;
    void SetSprite(std::string_view name);
    const std::string& SpriteName() const { return name_; }
    void SetFill(Fill kind, float amount);
    void SetFillAmount(float amount) { SetFill(fill_, amount); }
    float FillAmount() const { return amount_; }
    // Takes the sprite's own size. Without a sprite the size stays.
    void MakePixelPerfect();

protected:
    void Draw(Mesh& mesh) override;

private:
    const SpriteInfo* Info();
    void DrawPie(Mesh& mesh, const SpriteInfo& sprite) const;

    Ref<Atlas> atlas_;
    std::string name_;
    const SpriteInfo* info_ = nullptr;  // valid while the atlas lives
    Fill fill_ = Fill::kNone;
    float amount_ = 1;
};

// Shows a texture, such as a background or a photo.
class Picture : public Widget {
public:
    void SetTexture(Ref<Texture> texture);
    void SetTexture(std::string_view resource);
    Ref<Texture> GetTexture() const { return texture_; }
    // Sets the part of the picture that fills the widget: left, top, width, height in shares of the picture's size.
    void SetCrop(std::array<float, 4> part);
    // Rounds the corners.
    void SetRadius(float radius);
    void MakePixelPerfect();

protected:
    void Draw(Mesh& mesh) override;

private:
    Ref<Texture> texture_;
    std::array<float, 4> crop_{0, 0, 1, 1};
    float radius_ = 0;
};

// A progress bar for values from 0 to 1. One sprite is the background, the other is stretched over the filled part.
class Bar : public Widget {
public:
    void SetValue(float value);  // clamped to 0..1; NaN counts as 0
    float Value() const { return value_; }
    void SetSprites(std::string_view atlas, std::string_view back, std::string_view fill);

protected:
    void Draw(Mesh& mesh) override;

private:
    float value_ = 0;
    Ref<Atlas> atlas_;
    std::string back_, front_;
};

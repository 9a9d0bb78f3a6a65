#pragma once
#include "ui/photo.h"
#include "ui/view.h"

// Shows a player's photo enlarged.
class BigPhoto : public View {
public:
    BigPhoto(Vec2 size, int depth) : size_(size), depth_(depth) {}

    // `bigPhoto`: whether the player has a large photo at all.
    void OnBigPhoto(bool bigPhoto, const std::string& szPhoto, Ref<Texture> smallPhoto);
    void OnCloseBigPhoto() { panel_->object->SetActive(false); }

protected:
    void Build() override;

private:
    const Vec2 size_;
    const int depth_;
    Ref<Panel> panel_;
    FIELD(Picture, photo);
    FIELD(Object, labelBack);
};

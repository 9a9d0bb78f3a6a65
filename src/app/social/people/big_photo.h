#pragma once
#include "ui/photo.h"
#include "ui/view.h"

// A player's photo, enlarged. It begins with the small one that is there already.
class BigPhoto : public View {
public:
    BigPhoto(Vec2 size, int depth) : size_(size), depth_(depth) {}

    // `bigPhoto`: whether he has a large one at all.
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

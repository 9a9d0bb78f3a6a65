/*
 * Shows a player's photo above a wall that closes it on a click. The small photo appears first,
 * and an announcement then asks for the large one for the same picture.
 */
#include "app/social/people/big_photo.h"

#include "core/text/tables/app.h"

void BigPhoto::Build() {
    panel_ = Layer({}, depth_);
    const auto in = In(panel_->object);
    Sprite* wall = Wall();
    wall->object->Get<Collider>()->onClick = [this] { OnCloseBigPhoto(); };
    Image({}, "PLATE", size_ + Vec2{32, 32});
    photo = Photo({}, size_);
    labelBack = Group({0, 40 - size_.y / 2});
    {
        const auto caption = In(labelBack.get());
        Image({}, "PLATE_DARK", {size_.x, 64});
        Text({}, static_cast<int>(size_.x) - 30, LTEXTUIIDX::NON_BIGPHOTO, Style::kLight);
    }
    panel_->object->SetActive(false);
}

void BigPhoto::OnBigPhoto(bool bigPhoto, const std::string& szPhoto, Ref<Texture> smallPhoto) {
    panel_->object->SetActive(true);
    photo->SetTexture(smallPhoto);
    labelBack->SetActive(!bigPhoto);
    // Without a large photo the request carries an empty name instead of szPhoto, and the caption
    // stays visible over the small one.
    Announce(PhotoWanted{.picture = photo, .name = bigPhoto ? szPhoto : "", .kind = PhotoKind::kBig});
}

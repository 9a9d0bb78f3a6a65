#pragma once
#include "engine/base/announce.h"
#include "engine/widgets/sprite.h"

// The kinds of a player's photo: the usual one, a small one for the list of rooms, the enlarged one, and one that has
// not been approved yet.
enum class PhotoKind { kCommon, kRoom, kBig, kInReview };

// Stands in place of the sender's sex if the service itself is the sender.
constexpr int kServiceSex = 9;

// Returns the picture for a player without a photo, by sex: a man (0) or a woman (1). For the service it is the app's
// icon.
inline const char* WithoutPhoto(int sex) {
    return sex == kServiceSex ? "Textures/APP_ICON" : sex == 1 ? "Textures/PROFILE_WOMAN" : "Textures/PROFILE_MAN";
}

// Announced to ask for the photo with this name, which is shown in `picture` if and when it arrives. A later request
// for the same picture replaces this one, except that one for an enlarged photo replaces only another such. Without a
// name, it only cancels.
struct PhotoWanted {
    Ref<Picture> picture;
    std::string name;
    bool mine = false;  // the player's own photo, or another that may always be loaded over a mobile network
    PhotoKind kind = PhotoKind::kCommon;
    int sex = 0;         // chooses the picture to show if there is no photo
    bool fresh = false;  // fetches the photo again even if it is known already
    bool fade = true;
};

// Shows a placeholder, and asks for the photo.
inline void ShowPhoto(const PhotoWanted& wanted) {
    wanted.picture->SetTexture(WithoutPhoto(wanted.sex));
    Announce(wanted);
}
inline void ShowPhoto(Picture* picture, const std::string& name, int sex = 0, bool mine = false) {
    ShowPhoto({.picture = picture, .name = name, .mine = mine, .sex = sex});
}

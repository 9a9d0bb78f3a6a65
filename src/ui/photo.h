#pragma once
#include "engine/base/announce.h"
#include "engine/widgets/sprite.h"

// Which of the service's pictures of a player: what all see, a small one for rooms, the enlarged one, or the one that
// nobody has approved yet.
enum class PhotoKind { kCommon, kRoom, kBig, kInReview };

// Stands for the sex where the service itself writes. It has no profile.
constexpr int kServiceSex = 9;

// Whoever has no photo is seen as a man (0) or a woman (1), and the service by the sign of the app.
inline const char* WithoutPhoto(int sex) {
    return sex == kServiceSex ? "Textures/APP_ICON" : sex == 1 ? "Textures/PROFILE_WOMAN" : "Textures/PROFILE_MAN";
}

// Asks whoever fetches photos for the one of this name. It comes later, if at all, and not once another one was asked
// for: a picture can show somebody else by then. Without a name none is to come.
struct PhotoWanted {
    Ref<Picture> picture;
    std::string name;
    bool mine = false;  // also over a mobile network
    PhotoKind kind = PhotoKind::kCommon;
    int sex = 0;         // how he is shown whose photo cannot be had
    bool fresh = false;  // whatever was fetched before
    bool fade = true;
};

// Shows what stands for a player until the photo has come.
inline void ShowPhoto(const PhotoWanted& wanted) {
    wanted.picture->SetTexture(WithoutPhoto(wanted.sex));
    Announce(wanted);
}
inline void ShowPhoto(Picture* picture, const std::string& name, int sex = 0, bool mine = false) {
    ShowPhoto({.picture = picture, .name = name, .mine = mine, .sex = sex});
}

#pragma once
#include "engine/base/announce.h"
#include "engine/widgets/sprite.h"

// Which of the service's pictures of a player: what all see, a small one for rooms, the enlarged one, or the one that
// nobody has approved yet.
enum class PhotoKind { kCommon, kRoom, kBig, kInReview };

// Asks whoever fetches photos for the one of this name. It comes later, if at all, and not once another one was asked
// for: a picture can show somebody else by then. Without a name none is to come.
struct PhotoWanted {
    Ref<Picture> picture;
    std::string name;
    bool mine = false;  // also over a mobile network
    PhotoKind kind = PhotoKind::kCommon;
    int sex = 0;         // how he is shown whose photo cannot be had: as a man (0) or a woman (1)
    bool fresh = false;  // whatever was fetched before
    bool fade = true;
};

// Shows a player as a man or a woman until the photo has come.
inline void ShowPhoto(const PhotoWanted& wanted) {
    wanted.picture->SetTexture(wanted.sex == 1 ? "Textures/PROFILE_WOMAN" : "Textures/PROFILE_MAN");
    Announce(wanted);
}
inline void ShowPhoto(Picture* picture, const std::string& name, int sex = 0, bool mine = false) {
    ShowPhoto({.picture = picture, .name = name, .mine = mine, .sex = sex});
}

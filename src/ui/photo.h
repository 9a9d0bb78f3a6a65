#pragma once
#include "engine/base/announce.h"
#include "engine/widgets/sprite.h"

// Asks whoever fetches photos for the one of this name. It comes later, if at all, and not once another one was asked
// for: a picture can show somebody else by then. Without a name none is to come.
struct PhotoWanted {
    Ref<Picture> picture;
    std::string name;
    bool mine = false;  // also over a mobile network
    bool big = false;   // the enlarged one
};

// Shows a player as a man (0) or a woman (1) until the photo has come.
inline void ShowPhoto(Picture* picture, const std::string& name, int sex = 0, bool mine = false) {
    picture->SetTexture(sex == 1 ? "Textures/PROFILE_WOMAN" : "Textures/PROFILE_MAN");
    Announce(PhotoWanted{picture, name, mine});
}

struct cAvtDownloader {
    // Other players' photos may come over a mobile network.
    static inline bool g_b3GPhotoDownload = false;
};

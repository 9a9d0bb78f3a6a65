#pragma once
#include <array>
#include <string>

#include "platform/photos/photo_texture.h"

// Keeps recently used photos, by file name.
class cPictureManager {
public:
    static constexpr int MAX_TEX = 100;

    // Returns a photo and marks it as just used.
    static PhotoTexture TexListFind(const std::string& name, bool bSmall);
    // Adds a photo, if necessary in place of the least recently used one.
    static void TexListAdd(const std::string& name, PhotoTexture tex, bool bSmall);
    static void TexListDelete(const std::string& name, bool bSmall);
    // Drops photos that were not used for `limitDelay` seconds.
    static void GabegeDelete(float limitDelay, bool bSmall);

private:
    struct stCacheTex {
        std::string name;
        PhotoTexture tex;  // none: the place is free, although it may still have a name
        double accessTime;
    };
    static inline std::array<stCacheTex, MAX_TEX> texList{}, texListSmall{};
    static auto& List(bool bSmall) { return bSmall ? texListSmall : texList; }
    static stCacheTex* Find(const std::string& name, bool bSmall);
    static stCacheTex& Free(bool bSmall);
};

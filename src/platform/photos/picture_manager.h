#pragma once
#include <array>
#include <string>

#include "platform/photos/photo_texture.h"

// The photos that were shown last, by the names of their files: a hundred common ones and a hundred small ones. They
// outlive the scenes.
class cPictureManager {
public:
    static constexpr int MAX_TEX = 100;

    // Marks it as just used.
    static PhotoTexture TexListFind(const std::string& name, bool bSmall);
    // Where all are taken, the one that was not used for longest goes.
    static void TexListAdd(const std::string& name, PhotoTexture tex, bool bSmall);
    static void TexListDelete(const std::string& name, bool bSmall);
    // Drops what nobody has looked at for so many seconds.
    static void GabegeDelete(float limitDelay, bool bSmall);

private:
    struct stCacheTex {
        std::string name;
        PhotoTexture tex;  // none: free, though it may keep a name
        double accessTime;
    };
    static inline std::array<stCacheTex, MAX_TEX> texList{}, texListSmall{};
    static auto& List(bool bSmall) { return bSmall ? texListSmall : texList; }
    static stCacheTex* Find(const std::string& name, bool bSmall);
    static stCacheTex& Free(bool bSmall);
};

/*
 * Two fixed arrays of 100 places, one for small photos and one for the rest, act as caches that
 * give up the photo unused for longest. Additions and deletions look the name up through Find, so
 * a photo added under a known name replaces the earlier one. A place without a texture is free and
 * is taken first.
 */
#include "platform/photos/picture_manager.h"

#include <algorithm>

#include "engine/base/clock.h"

cPictureManager::stCacheTex* cPictureManager::Find(const std::string& name, bool bSmall) {
    auto& list = List(bSmall);
    const auto found = std::ranges::find(list, name, &stCacheTex::name);
    // Cleared places have an empty name, so without this check an empty name would match one of
    // them.
    if (name.empty() || found == list.end()) return nullptr;
    found->accessTime = Clock::Real();
    return &*found;
}

cPictureManager::stCacheTex& cPictureManager::Free(bool bSmall) {
    auto& list = List(bSmall);
    const auto free = std::ranges::find_if(list, [](const auto& entry) { return !entry.tex; });
    return free != list.end() ? *free : *std::ranges::min_element(list, {}, &stCacheTex::accessTime);
}

PhotoTexture cPictureManager::TexListFind(const std::string& name, bool bSmall) {
    const auto* found = Find(name, bSmall);
    return found ? found->tex : PhotoTexture();
}

void cPictureManager::TexListAdd(const std::string& name, PhotoTexture tex, bool bSmall) {
    auto* known = Find(name, bSmall);
    (known ? *known : Free(bSmall)) = {name, std::move(tex), Clock::Real()};
}

void cPictureManager::TexListDelete(const std::string& name, bool bSmall) {
    if (auto* found = Find(name, bSmall)) *found = {};
}

void cPictureManager::GabegeDelete(float limitDelay, bool bSmall) {
    for (auto& entry : List(bSmall))
        if (entry.tex && Clock::Real() - entry.accessTime > limitDelay) entry = {};
}

#pragma once
#include <memory>

#include "engine/device/http.h"
#include "engine/draw/resources.h"

// A player's picture. A downloaded one lives for as long as somebody holds it, one of the app's own by itself.
class PhotoTexture {
public:
    // Downloads of at most this many bytes and pixels on a side: they come from outside.
    static constexpr size_t kLongestBody = 8 << 20;
    static constexpr int kLongestSide = 4096;

    PhotoTexture() = default;
    explicit PhotoTexture(Texture* ownOfTheApp) : texture_(ownOfTheApp) {}
    // None for a request that failed or brought no picture.
    explicit PhotoTexture(const Http& request);

    Texture* get() const { return texture_.get(); }
    explicit operator bool() const { return get() != nullptr; }

private:
    std::shared_ptr<Texture> downloaded_;
    Ref<Texture> texture_;
};

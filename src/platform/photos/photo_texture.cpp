#include "platform/photos/photo_texture.h"

#include "engine/draw/pixels.h"

PhotoTexture::PhotoTexture(const Http& request) {
    if (request.Failed()) return;
    const auto size = SizeOfPicture(request.Body());
    if (!size || size->width > kLongestSide || size->height > kLongestSide) return;
    downloaded_ = Resources::Decode(request.Body());
    texture_ = downloaded_.get();
}

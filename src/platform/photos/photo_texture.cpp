#include "platform/photos/photo_texture.h"

#include "engine/draw/pixels.h"

PhotoTexture::PhotoTexture(const Http& request) {
    if (request.Failed()) return;
    const auto size = SizeOfPicture(request.Body());
    if (!size || size->width > kLongestSide || size->height > kLongestSide) return;
    // It is read for good when it is first drawn; who shows it then needs a sound one.
    if (!DecodePicture(request.Body())) return;
    downloaded_ = Resources::Decode(request.Body());
    texture_ = downloaded_.get();
}

#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/draw/resources.h"

// Reading pictures that may come from anywhere: their size is known and bounded before a pixel is decoded.
struct PictureSize {
    int width, height;
};
std::optional<PictureSize> SizeOfPicture(std::string_view bytes);
// None for anything but a sound PNG or JPEG of bearable size.
Pixels DecodePicture(std::string_view bytes);
// None for the same. Any thread may read one.
ScreenPicture ReadForScreen(std::string_view bytes);
// Four bytes each: red, green, blue, alpha; all clear.
Pixels NewPixels(int width, int height);
// The middle of a picture, as large as players' photos are.
Pixels CutSquare(const Pixels& picture);

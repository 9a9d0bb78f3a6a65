#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/draw/resources.h"

// Pictures may come from anywhere, so their size is read and checked before a pixel is decoded.
struct PictureSize {
    int width, height;
};
std::optional<PictureSize> SizeOfPicture(std::string_view bytes);
// Returns null unless the bytes are a readable PNG or JPEG of acceptable size.
Pixels DecodePicture(std::string_view bytes);
// Reads a picture and shrinks it to what a screen has room for. The result is empty if the picture can't be read. Any
// thread may call this.
ScreenPicture ReadForScreen(std::string_view bytes);
// Returns a transparent picture with four bytes per pixel: red, green, blue, alpha.
Pixels NewPixels(int width, int height);
// Cuts the largest square out of the middle of a picture and scales it to the size of players' photos.
Pixels CutSquare(const Pixels& picture);

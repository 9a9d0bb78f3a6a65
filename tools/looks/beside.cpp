/*
 * Joins two pictures into one JPEG of 1280 × 360 pixels. Each is loaded, converted to a common
 * pixel format and stretched into its half of a shared surface. A failing SDL call becomes an
 * exception with SDL's own error text, and the surfaces are freed on that path too.
 */
#include "tools/looks/beside.h"

#include <SDL_image.h>
#include <fmt/format.h>

#include <memory>
#include <stdexcept>

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Takes ownership of the surface. Null is SDL's sign of failure and throws, so the result is not
// null.
Surface Need(SDL_Surface* surface) {
    if (!surface) throw std::runtime_error(SDL_GetError());
    return {surface, SDL_FreeSurface};
}

Surface Load(const std::filesystem::path& file) {
    const Surface loaded = Need(IMG_Load(file.c_str()));
    // The stretch needs source and target in the same 32-bit format, whatever the file holds.
    return Need(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGB888, 0));
}

}  // namespace

void SaveBeside(const std::filesystem::path& left, const std::filesystem::path& right,
                const std::filesystem::path& file) {
    const Surface both = Need(SDL_CreateRGBSurfaceWithFormat(0, 1280, 360, 32, SDL_PIXELFORMAT_RGB888));
    SDL_Rect half{0, 0, 640, 360};
    for (const auto& picture : {left, right}) {
        // The whole picture is fitted to the half without regard to its proportions, so one that
        // is not 16:9 comes out distorted.
        if (SDL_SoftStretchLinear(Load(picture).get(), nullptr, both.get(), &half))
            throw std::runtime_error(SDL_GetError());
        half.x += half.w;
    }
    if (IMG_SaveJPG(both.get(), file.c_str(), 90)) throw std::runtime_error(SDL_GetError());
}

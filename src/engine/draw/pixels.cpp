#include "engine/draw/pixels.h"

#include <SDL.h>
#include <SDL_image.h>
#include <png.h>
#include <zlib.h>

namespace {

constexpr int kLongestSide = 8192;
constexpr size_t kMostPixels = 4096 * 4096, kMostBytes = 64 << 20;
constexpr int kMostScans = 50;  // ordinary photos have at most about ten

uint32_t BigEndian(std::string_view bytes, size_t at, int count) {
    uint32_t value = 0;
    for (int i = 0; i < count; ++i) value = value << 8 | static_cast<uint8_t>(bytes[at + i]);
    return value;
}

constexpr std::string_view kPngSignature = "\x89PNG\r\n\x1a\n";
bool IsPng(std::string_view bytes) { return bytes.starts_with(kPngSignature); }

// Reads the size of a JPEG, going through its segments up to the one that holds the size.
std::optional<PictureSize> SizeOfJpeg(std::string_view bytes) {
    for (size_t at = 2; at + 9 <= bytes.size() && bytes[at] == '\xff';) {
        const uint32_t kind = BigEndian(bytes, at + 1, 1);
        const bool size = kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC;
        if (size)
            return {{static_cast<int>(BigEndian(bytes, at + 7, 2)), static_cast<int>(BigEndian(bytes, at + 5, 2))}};
        // These segments have no length, and decoders differ in where they continue after them.
        if (kind < 0xC0 || (kind >= 0xD0 && kind <= 0xD9)) return {};
        at += kind == 0xFF ? 1 : 2 + BigEndian(bytes, at + 2, 2);
    }
    return {};
}

// Counts a JPEG's scans, because a decoder may go through the whole picture for each scan, however little the scan
// holds. Between two segments a decoder skips everything that is no marker, and so does this.
int ScansOfJpeg(std::string_view bytes) {
    int scans = 0;
    for (size_t at = 2; (at = bytes.find('\xff', at)) < bytes.size() - 3;) {
        const uint32_t kind = BigEndian(bytes, at + 1, 1);
        if (kind == 0xD9) break;
        if (kind == 0xDA) ++scans;
        const bool bare = kind < 0xC0 || (kind >= 0xD0 && kind <= 0xD8);
        at += kind == 0xFF ? 1 : bare ? 2 : 2 + BigEndian(bytes, at + 2, 2);
    }
    return scans;
}

std::optional<PictureSize> ToldSize(std::string_view bytes) {
    if (IsPng(bytes) && bytes.size() > 24)
        return {{static_cast<int>(BigEndian(bytes, 16, 4)), static_cast<int>(BigEndian(bytes, 20, 4))}};
    if (bytes.starts_with("\xff\xd8")) return SizeOfJpeg(bytes);
    return {};
}

// Calls `take` with each whole part of a PNG and its kind.
template <class F>
void ForEachPart(std::string_view png, F take) {
    constexpr size_t kFrame = 12;  // bytes that a part's length, kind and check sum take
    for (size_t at = kPngSignature.size(); at + kFrame <= png.size();) {
        const size_t length = kFrame + BigEndian(png, at, 4);
        if (length > png.size() - at) break;
        take(png.substr(at, length), png.substr(at + 4, 4));
        at += length;
    }
}

// Removes colour profiles and the kinds of text that may be packed. Nobody reads them, but the library could unpack
// them to a thousand times their size. Also removes incomplete parts, because the library would reserve as much memory
// as they claim to need.
std::string WithoutPackedParts(std::string_view png) {
    std::string kept(kPngSignature);
    ForEachPart(png, [&](std::string_view part, std::string_view kind) {
        if (kind != "zTXt" && kind != "iTXt" && kind != "iCCP") kept += part;
    });
    return kept;
}

// Whether the unpacked pixels stay within a limit that no valid picture of this size exceeds. The library would also
// unpack whatever follows the last pixel, however much it is.
bool FitsItsSize(std::string_view png, const PictureSize& size) {
    constexpr uLong kMost = 16;  // bytes for each pixel, and as many again for each row
    const uLong most = kMost * (size.width + 1) * size.height;
    std::string packed;
    ForEachPart(png, [&](std::string_view part, std::string_view kind) {
        if (kind == "IDAT") packed += part.substr(8, part.size() - 12);
    });
    std::array<Bytef, 1 << 15> points;
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());
    if (inflateInit(&stream) != Z_OK) return false;
    do {
        stream.next_out = points.data();
        stream.avail_out = points.size();
    } while (inflate(&stream, Z_NO_FLUSH) == Z_OK && stream.total_out <= most);
    inflateEnd(&stream);
    return stream.total_out <= most;
}

Pixels DecodePng(std::string_view file) {
    const std::string bytes = WithoutPackedParts(file);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return {};
    image.format = PNG_FORMAT_RGBA;
    Pixels pixels = NewPixels(static_cast<int>(image.width), static_cast<int>(image.height));
    if (!png_image_finish_read(&image, nullptr, pixels->pixels, pixels->pitch, nullptr)) return {};
    return pixels;
}

Pixels DecodeJpeg(std::string_view bytes) {
    static const int ready = IMG_Init(IMG_INIT_JPG);  // static, because two threads must not do this at once
    if (!ready || ScansOfJpeg(bytes) > kMostScans) return {};
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    const Pixels read(IMG_LoadJPG_RW(stream), SDL_FreeSurface);
    SDL_RWclose(stream);
    if (!read) return {};
    return {SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface};
}

}  // namespace

Pixels NewPixels(int width, int height) {
    SDL_Surface* made = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    if (!made) throw std::runtime_error(SDL_GetError());
    return {made, SDL_FreeSurface};
}

Pixels CutSquare(const Pixels& picture) {
    constexpr int kSide = 600;
    const int side = std::min(picture->w, picture->h);
    const SDL_Rect middle{(picture->w - side) / 2, (picture->h - side) / 2, side, side};
    const Pixels cut = NewPixels(kSide, kSide);
    SDL_SoftStretchLinear(picture.get(), &middle, cut.get(), nullptr);
    return cut;
}

std::optional<PictureSize> SizeOfPicture(std::string_view bytes) {
    const auto size = ToldSize(bytes);
    if (!size || bytes.size() > kMostBytes || size->width <= 0 || size->height <= 0) return {};
    if (size->width > kLongestSide || size->height > kLongestSide) return {};
    if (static_cast<size_t>(size->width) * size->height > kMostPixels) return {};
    return size;
}

Pixels DecodePicture(std::string_view bytes) {
    const auto told = SizeOfPicture(bytes);
    if (!told) return {};
    Pixels pixels = IsPng(bytes) ? DecodePng(bytes) : DecodeJpeg(bytes);
    const bool asTold = pixels && pixels->w == told->width && pixels->h == told->height;
    return asTold ? pixels : nullptr;
}

ScreenPicture ReadForScreen(std::string_view bytes) {
    constexpr float kMost = 1280;
    const auto size = SizeOfPicture(bytes);
    if (!size || (IsPng(bytes) && !FitsItsSize(bytes, *size))) return {};
    Pixels picture = DecodePicture(bytes);
    while (picture && std::max(picture->w, picture->h) > kMost) {
        const float share = std::max(0.5f, kMost / static_cast<float>(std::max(picture->w, picture->h)));
        const auto shrunk = [=](int side) { return std::max(static_cast<int>(static_cast<float>(side) * share), 1); };
        const Pixels smaller = NewPixels(shrunk(picture->w), shrunk(picture->h));
        if (SDL_SoftStretchLinear(picture.get(), nullptr, smaller.get(), nullptr) != 0) return {};
        picture = smaller;
    }
    if (!picture) return {};
    return {picture, Resources::EncodePng(*picture)};
}

std::string Resources::EncodePng(const SDL_Surface& picture) {
    // The conversion doesn't change the picture, but its parameter isn't const.
    const Pixels plain(SDL_ConvertSurfaceFormat(const_cast<SDL_Surface*>(&picture), SDL_PIXELFORMAT_RGBA32, 0),
                       SDL_FreeSurface);
    if (!plain) return {};
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(plain->w);
    image.height = static_cast<png_uint_32>(plain->h);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = bytes.size();
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, plain->pixels, plain->pitch, nullptr)) return {};
    bytes.resize(size);
    return bytes;
}

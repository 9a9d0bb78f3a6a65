/*
 * Maps a player's nick to a shipped photo and reads that photo's bytes. Both public functions go
 * through one lookup, which accepts a bare lowercase name and confirms that the file exists, so
 * PhotoOf names a picture only if it is there at that moment.
 */
#include "server/web/photos.h"

#include <algorithm>
#include <fstream>
#include <iterator>

#include "engine/base/text.h"
#include "engine/draw/resources.h"

namespace {

constexpr std::string_view kEnding = ".png";

// Only letters: no name leads out of the folder.
std::optional<std::filesystem::path> FileOf(std::string_view nick) {
    // PhotoOf lowercases first, so "Ayu" gives "ayu.png"; ReadPhoto doesn't, so it finds "ayu.png"
    // but not "Ayu.png".
    const bool plain = !nick.empty() && std::ranges::all_of(nick, [](char c) { return c >= 'a' && c <= 'z'; });
    if (!plain) return {};
    auto file = Resources::Shipped() / "photos" / (std::string(nick) + std::string(kEnding));
    std::error_code error;
    // With `error` passed in, a failed file check counts as no photo instead of throwing.
    return std::filesystem::is_regular_file(file, error) ? std::optional(std::move(file)) : std::nullopt;
}

}  // namespace

std::string PhotoOf(const std::string& nick) {
    const std::string name = Lower(nick);
    return FileOf(name) ? name + std::string(kEnding) : "";
}

std::optional<std::string> ReadPhoto(const std::string& name) {
    if (!name.ends_with(kEnding)) return {};
    const auto file = FileOf(std::string_view(name).substr(0, name.size() - kEnding.size()));
    if (!file) return {};
    std::ifstream in(*file, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(in), {});
}

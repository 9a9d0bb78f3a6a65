/*
 * Keeps atlases, textures and texts by name and loads them from a data folder when they are first
 * asked for or takes them from memory. All of them live in g_data, and callers get plain pointers
 * into it, which stay valid until Clear; therefore a new atlas is filled into the old object, and
 * a replaced texture is put aside. A Texture knows its size from the start but decodes its picture
 * only when Handle is called, and does so again after a change of window or after LetGoUnseen has
 * freed the copy.
 */
#include "engine/draw/resources.h"

#include <SDL.h>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/font.h"
#include "engine/draw/pixels.h"
#include "engine/widgets/painter.h"

namespace fs = std::filesystem;

namespace {

struct {
    fs::path folder = Resources::Shipped();
    bool listed = false;
    // From the lower-case path inside the folder, with forward slashes, to the real path.
    std::map<std::string, fs::path, std::less<>> files;
    std::map<std::string, std::unique_ptr<Atlas>, std::less<>> atlases;
    std::map<std::string, std::unique_ptr<Texture>, std::less<>> textures;
    std::vector<std::unique_ptr<Texture>> replaced;         // may still be shown
    std::map<std::string, std::string, std::less<>> texts;  // only texts from AddText; the others are files
    std::set<fs::path> archives;
    std::vector<std::string> missing;
} g_data;
// Clear doesn't reset this, so a number isn't used again for a later texture.
int g_textures = 0;

const auto& Files() {
    // The flag is set before the listing, so even a folder that can't be read is tried just once.
    // Files that appear later are not found until Clear resets the flag.
    if (std::exchange(g_data.listed, true)) return g_data.files;
    std::error_code error;
    for (fs::recursive_directory_iterator at(g_data.folder, error), end; at != end; at.increment(error))
        if (at->is_regular_file(error))
            g_data.files[Lower(at->path().lexically_relative(g_data.folder).generic_string())] = at->path();
    return g_data.files;
}

std::string ReadFile(const fs::path& file) {
    std::ifstream in(file, std::ios::binary | std::ios::ate);
    // The stream opens at its end, so its position is the size. For a file that can't be opened it
    // is -1, and the result is an empty string.
    std::string bytes(std::max<std::streamoff>(in.tellg(), 0), '\0');
    in.seekg(0).read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return bytes;
}

std::unique_ptr<Texture> FromFile(const fs::path& file) {
    // The first 4096 bytes are enough to look for the size. The whole file is read only when the
    // texture needs its pixels, so a picture whose size comes later in the file counts as
    // unreadable.
    std::string head(1 << 12, '\0');
    std::ifstream(file, std::ios::binary).read(head.data(), static_cast<std::streamsize>(head.size()));
    const auto size = SizeOfPicture(head);
    if (!size) return nullptr;
    return std::make_unique<Texture>(size->width, size->height, [file] { return DecodePicture(ReadFile(file)); });
}

std::unique_ptr<Texture> FromBytes(std::string bytes) {
    const auto size = SizeOfPicture(bytes);
    if (!size) return nullptr;
    return std::make_unique<Texture>(size->width, size->height,
                                     [bytes = std::move(bytes)] { return DecodePicture(bytes); });
}

// Reads a sprite's numbers from the atlas file. Returns nothing if they are malformed or lie outside the picture.
std::optional<SpriteInfo> ReadSprite(const nlohmann::json& numbers, Texture& texture, float scale) {
    if (!numbers.is_array() || numbers.size() != 8) return {};
    std::array<int, 8> n{};
    for (size_t i = 0; i < n.size(); ++i) {
        if (!numbers[i].is_number_integer()) return {};
        // The upper limit keeps the sums below far from overflowing: two numbers make at most
        // 131072.
        n[i] = std::clamp<int>(numbers[i].get<int64_t>(), -1, 1 << 16);
        if (n[i] < 0) return {};
    }
    const auto [x, y, width, height, left, top, right, bottom] = n;
    if (x + width > texture.width || y + height > texture.height) return {};
    // Borders may meet but not overlap, because Mesh::Add measures the middle part between them.
    // With a width of 20, borders of 12 and 8 pass, 12 and 9 don't.
    if (left + right > width || top + bottom > height) return {};
    return SpriteInfo{&texture, x, y, width, height, left, top, right, bottom, scale};
}

}  // namespace

Texture::Texture(int width, int height, std::function<Pixels()> load)
    : width(width), height(height), number(++g_textures), load_(std::move(load)) {}

Texture::~Texture() {
    // A handle from an earlier window means nothing in the present one, where the same number
    // could belong to another picture.
    if (handle_ && window_ == Graphics::Window()) Graphics::FreePicture(handle_);
    Painter::Wake();
}

void Texture::LetGoUnseen() {
    // The exchange comes first so that the mark is reset in every case. A texture without `load_`
    // keeps its copy, since its content exists nowhere else.
    if (std::exchange(seen_, false) || !load_ || !handle_ || window_ != Graphics::Window()) return;
    Graphics::FreePicture(std::exchange(handle_, 0));
    // Makes the next Handle see a different window and load the picture again; otherwise it would
    // go on returning 0.
    window_ = 0;
}

unsigned Texture::Handle() {
    seen_ = true;
    if (window_ == Graphics::Window()) return handle_;
    // Set before loading, so a picture that fails to load is not decoded again at each call, but
    // only for another window.
    window_ = Graphics::Window();
    handle_ = 0;
    const Pixels pixels = window_ && load_ ? load_() : nullptr;
    if (window_ && (pixels || !load_)) handle_ = Graphics::NewPicture(width, height, pixels ? pixels->pixels : nullptr);
    return handle_;
}

const SpriteInfo* Atlas::Find(std::string_view sprite) const {
    constexpr size_t kMostKept = 1000;
    const auto found = sprites.find(sprite);
    // A width of 0 marks a sprite that Fill has emptied because the newer atlas lacks it.
    if (found != sprites.end() && found->second.width) return &found->second;
    std::string missed = fmt::format("{}/{}", name, sprite);
    auto& missing = g_data.missing;
    if (!sprite.empty() && missing.size() < kMostKept &&
        std::find(missing.begin(), missing.end(), missed) == missing.end())
        missing.push_back(std::move(missed));
    return nullptr;
}

fs::path Resources::Shipped() { return fs::read_symlink("/proc/self/exe").parent_path() / "data"; }

void Resources::SetFolder(const fs::path& data) {
    // Whatever came from the earlier folder goes, and with the listing reset the next search goes
    // through the new one.
    Clear();
    g_data.folder = data;
}

const fs::path& Resources::Folder() { return g_data.folder; }

std::optional<fs::path> Resources::FindFile(std::string_view name) {
    const auto found = Files().find(Lower(name));
    if (found == Files().end()) return {};
    return found->second;
}

std::optional<std::string> Resources::Read(std::string_view name) {
    const auto file = FindFile(name);
    if (!file) return {};
    return ReadFile(*file);
}

bool Atlas::Fill(std::string_view json, std::unique_ptr<Texture> texture) {
    const auto read = nlohmann::json::parse(json, nullptr, false);
    // Everything that can make this fail is checked before the first change, so the atlas keeps
    // its content if the result is false. A malformed text doesn't throw, but gives a value that
    // is no object.
    if (!texture || !read.is_object() || !read.contains("sprites") || !read["sprites"].is_object()) return false;
    const float scale = read.contains("scale") && read["scale"].is_number() ? read["scale"].get<float>() : 1;
    if (!(scale > 0)) return false;
    // The entries are emptied, not erased, because pointers from Find lead to them. They show the
    // new sprite of the same name as soon as it is written below.
    for (auto& [name, info] : sprites) info = {};
    for (const auto& [name, numbers] : read["sprites"].items())
        if (const auto info = ReadSprite(numbers, *texture, scale))
            sprites[name] = *info;
        else
            EngineLog::Line("atlas {}: '{}' lies outside the picture", this->name, name);
    // By now each sprite refers to the new texture or to none, so the earlier texture can be
    // destroyed.
    texture_ = std::move(texture);
    return true;
}

Atlas* Resources::FindAtlas(std::string_view name) {
    const auto found = g_data.atlases.find(name);
    if (found != g_data.atlases.end()) return found->second.get();
    // Stored before loading, so a missing atlas is looked for only once, and AddAtlas can later
    // fill the same object for those who already hold it. The case of the name counts here, unlike
    // in the search for files.
    auto& atlas = g_data.atlases[std::string(name)] = std::make_unique<Atlas>();
    atlas->name = name;
    const auto picture = FindFile(fmt::format("atlas/{}.png", name));
    const auto list = Read(fmt::format("atlas/{}.json", name));
    if (picture && list && !atlas->Fill(*list, FromFile(*picture))) EngineLog::Line("atlas {} is damaged", name);
    return atlas.get();
}

Atlas* Resources::AddAtlas(std::string name, std::string_view json, std::string png) {
    const auto known = g_data.atlases.find(name);
    // A new atlas enters the map only after Fill has succeeded; a known one is filled where it is.
    auto made = known == g_data.atlases.end() ? std::make_unique<Atlas>() : nullptr;
    Atlas* atlas = made ? made.get() : known->second.get();
    atlas->name = name;
    if (!atlas->Fill(json, FromBytes(std::move(png)))) return nullptr;
    if (made) g_data.atlases[std::move(name)] = std::move(made);
    Painter::Refresh();
    return atlas;
}

Texture* Resources::FindTexture(std::string_view name) {
    const std::string key = Lower(name);
    auto& known = g_data.textures;
    if (const auto found = known.find(key); found != known.end()) return found->second.get();
    const auto file = FindFile(key + ".png");
    auto made = file ? FromFile(*file) : nullptr;
    // Failures are not remembered, so AddTexture or a later call can still supply the name.
    if (!made) return nullptr;
    return (known[key] = std::move(made)).get();
}

Texture* Resources::AddTexture(std::string_view name, std::string png) {
    auto made = FromBytes(std::move(png));
    if (!made) return nullptr;
    auto& known = g_data.textures[Lower(name)];
    if (known) g_data.replaced.push_back(std::move(known));
    return (known = std::move(made)).get();
}

std::optional<std::string> Resources::FindText(std::string_view name) {
    const auto added = g_data.texts.find(Lower(name));
    return added == g_data.texts.end() ? Read(std::string(name) + ".txt") : added->second;
}

void Resources::AddText(std::string_view name, std::string text) { g_data.texts[Lower(name)] = std::move(text); }

// Paths are compared as written, so two spellings of one file count as two archives.
bool Resources::FirstTime(const fs::path& archive) { return g_data.archives.insert(archive).second; }

std::unique_ptr<Texture> Resources::TextureOf(ScreenPicture picture) {
    if (!picture.pixels) return nullptr;
    const int width = picture.pixels->w, height = picture.pixels->h;
    // The first load hands over the decoded pixels and keeps no hold on them; later loads decode
    // the PNG. For 1280 x 960 pixels this gives up about 4.9 million bytes.
    return std::make_unique<Texture>(width, height, [picture = std::move(picture)]() mutable {
        return picture.pixels ? std::exchange(picture.pixels, {}) : DecodePicture(picture.png);
    });
}

void Resources::LetGoUnseen() {
    for (const auto& [name, atlas] : g_data.atlases)
        if (atlas->texture_) atlas->texture_->LetGoUnseen();
    for (const auto& [name, texture] : g_data.textures) texture->LetGoUnseen();
    Painter::PaintAll();  // so that the next LetGoUnseen knows what is on the screen
}

const std::vector<std::string>& Resources::Missing() { return g_data.missing; }

void Resources::Clear() {
    // Ends the life of every atlas and texture handed out so far. The folder itself stays, and the
    // next search lists it anew.
    Font::Clear();
    g_data.atlases.clear();
    g_data.textures.clear();
    g_data.replaced.clear();
    g_data.texts.clear();
    g_data.archives.clear();
    g_data.missing.clear();
    g_data.files.clear();
    g_data.listed = false;
}

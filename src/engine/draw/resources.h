#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ref.h"
#include "engine/base/vec.h"

struct SDL_Surface;
using Pixels = std::shared_ptr<SDL_Surface>;

// A photo, shrunk to what a screen has room for.
struct ScreenPicture {
    Pixels pixels;
    std::string png;  // the same picture as a PNG file
};

// A picture on the graphics card.
class Texture : public Mortal {
public:
    // Calls `load` whenever the graphics card needs a new copy of the picture. Without `load` the content is undefined
    // until it is written.
    Texture(int width, int height, std::function<Pixels()> load = nullptr);
    ~Texture() override;
    // Returns the graphics card's number for this picture; 0 without a window or if the picture can't be loaded.
    unsigned Handle();
    // Frees the graphics card's copy unless it was drawn since the last call or can't be loaded again.
    void LetGoUnseen();
    const int width, height;
    const int number;  // unique: no other texture ever gets the same one

private:
    const std::function<Pixels()> load_;
    unsigned handle_ = 0;
    int window_ = 0;  // number of the window that the handle belongs to
    bool seen_ = false;
};

// A named part of an atlas and the thickness of its borders, in its texture's pixels.
struct SpriteInfo {
    Ref<Texture> texture;
    int x = 0, y = 0, width = 0, height = 0;
    int left = 0, top = 0, right = 0, bottom = 0;
    float scale = 1;  // pixels for one layout unit
    Vec2 NaturalSize() const { return {width / scale, height / scale}; }
};

class Atlas : public Mortal {
public:
    std::string name;
    // Returns null for an unknown name. The pointer stays valid as long as the atlas lives.
    const SpriteInfo* Find(std::string_view sprite) const;
    bool Has(std::string_view sprite) const {
        const auto found = sprites.find(sprite);
        return found != sprites.end() && found->second.width > 0;
    }
    std::map<std::string, SpriteInfo, std::less<>> sprites;

private:
    friend class Resources;
    bool Fill(std::string_view json, std::unique_ptr<Texture> texture);
    std::unique_ptr<Texture> texture_;
};

// Files, atlases, textures and texts, found by name. Names never become paths: files are looked up in a listing of the
// data folder, whatever their case.
class Resources {
public:
    // Returns the data folder beside the program.
    static std::filesystem::path Shipped();
    static void SetFolder(const std::filesystem::path& data);
    static const std::filesystem::path& Folder();
    // Finds a file by a name such as "sound/CLICK.wav". Returns nothing if there is none.
    static std::optional<std::filesystem::path> FindFile(std::string_view name);
    // Returns a file's bytes, or nothing if there is no such file.
    static std::optional<std::string> Read(std::string_view name);

    // Loads the atlas on first use. A missing or damaged atlas is returned as an empty one.
    static Atlas* FindAtlas(std::string_view name);
    // Finds a texture by a name such as "Textures/PIC_JACKPOT". Returns null if there is none.
    static Texture* FindTexture(std::string_view name);
    // Finds a text by a name such as "Text/L_TEXT_UI_ENGLISH". Returns nothing if there is none.
    static std::optional<std::string> FindText(std::string_view name);

    // Adds an atlas. It replaces an atlas of the same name, even where that is being shown. Returns null and changes
    // nothing if the new one is no atlas.
    static Atlas* AddAtlas(std::string name, std::string_view json, std::string png);
    // The same for a texture, except that widgets which show the earlier one keep it.
    static Texture* AddTexture(std::string_view name, std::string png);
    static void AddText(std::string_view name, std::string text);
    // Whether this is the first call for this archive.
    static bool FirstTime(const std::filesystem::path& archive);
    // Makes a texture of a photo. Returns null without pixels.
    static std::unique_ptr<Texture> TextureOf(ScreenPicture picture);
    static std::string EncodePng(const SDL_Surface& picture);

    // The first 1000 sprites that were asked for but not found, as "atlas/name".
    static const std::vector<std::string>& Missing();
    // Frees the graphics card's copies of all atlases and named textures that were not drawn since the last call.
    static void LetGoUnseen();
    static void Clear();
};

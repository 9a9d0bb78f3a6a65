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

// A photo, no larger than a screen has room for.
struct ScreenPicture {
    Pixels pixels;
    std::string png;  // the same, packed
};

// A picture on the graphics side. Whoever shows it holds a Ref, so that a released picture shows as nothing.
class Texture : public Mortal {
public:
    // Made when it is first drawn, and again for another window. No pixels: whatever is there.
    Texture(int width, int height, std::function<Pixels()> load = nullptr);
    ~Texture() override;
    // The graphics card's number for it; 0 without a window or where its pixels can't be had.
    unsigned Handle();
    // Lets the card's copy go, unless it was drawn since the last time. It comes back when it is drawn again.
    void LetGoUnseen();
    const int width, height;
    const int number;  // its own: no other one ever gets it

private:
    const std::function<Pixels()> load_;
    unsigned handle_ = 0;
    int window_ = 0;  // the one that the handle belongs to
    bool seen_ = false;
};

// A named part of an atlas, in its texture's pixels. Borders keep their size when the sprite is stretched.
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
    // None for an empty or unknown name: nothing is drawn, and the name is kept for the list of missing sprites.
    // What was found stays valid as long as the atlas lives.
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

// Everything that is loaded by name. Names never become paths: they are looked up in a listing of the data folder,
// whatever their case.
class Resources {
public:
    // The data that lies beside the program.
    static std::filesystem::path Shipped();
    static void SetFolder(const std::filesystem::path& data);
    static const std::filesystem::path& Folder();
    // "sound/CLICK.wav"; none if there is no such file.
    static std::optional<std::filesystem::path> FindFile(std::string_view name);
    // Its bytes; none if there is no such file.
    static std::optional<std::string> Read(std::string_view name);

    // Loaded on first use. An atlas that does not exist is an empty one.
    static Atlas* FindAtlas(std::string_view name);
    // From "Textures/PIC_JACKPOT" and the like; none if there is no such picture.
    static Texture* FindTexture(std::string_view name);
    // "Text/L_TEXT_UI_ENGLISH"; none if there is no such text.
    static std::optional<std::string> FindText(std::string_view name);

    // What a bundle or a download brings joins the resources. One of the same name as before takes its place,
    // also where it is shown. None, and nothing changes, when it cannot be read.
    static Atlas* AddAtlas(std::string name, std::string_view json, std::string png);
    // The same for a texture; what shows the earlier one keeps it.
    static Texture* AddTexture(std::string_view name, std::string png);
    static void AddText(std::string_view name, std::string text);
    // Whether nothing of this archive was added yet; from now on it was.
    static bool FirstTime(const std::filesystem::path& archive);
    // It keeps the packed picture for another window; none without pixels.
    static std::unique_ptr<Texture> TextureOf(ScreenPicture picture);
    static std::string EncodePng(const SDL_Surface& picture);

    // Sprite names that were asked for and are in no atlas, as "atlas/name".
    static const std::vector<std::string>& Missing();
    // The card keeps only the pictures that were drawn since the last call.
    static void LetGoUnseen();
    static void Clear();
};

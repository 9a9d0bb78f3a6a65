#pragma once
#include <array>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "canvas.h"

// Pixels for one layout unit, unless an atlas says otherwise. The screen is 1280 × 720 units.
constexpr double kScale = 1.5;

// A picture that a list in art/names asks for.
struct Wanted {
    std::string atlas, name, painter;
    double width = 0, height = 0, scale = kScale;
    std::array<double, 4> slice{};  // left, top, right, bottom, in layout units
    std::map<std::string, std::string, std::less<>> options;

    std::string Text(std::string_view key, std::string_view otherwise = "") const;
    double Number(std::string_view key, double otherwise = 0) const;
    Color Tint(std::string_view key, Color otherwise) const;
    bool Is(std::string_view key) const { return options.contains(key); }
    // Returns the picture's words. common.txt explains how their language is chosen.
    std::string Caption() const;
    // Whether the name ends in this state, such as _OVER. The name may have it in small letters, and a language after
    // it.
    bool Ends(std::string_view ending) const;
    // Whether the picture is greyed out. _OFF in its name doesn't count if its sign= ends in _OFF, too, as for a muted
    // speaker.
    bool Off() const { return Ends("_OFF") && !Text("sign").ends_with("_OFF"); }
};

// Frames that play as one animation of a figure.
struct Animation {
    std::string figure, name, atlas;
    double seconds = 1, scale = 1;
    std::vector<std::string> frames;
};

// Files that hold the same sound.
struct Noise {
    std::string recipe;
    std::vector<std::string> names;
};

struct Wishes {
    std::vector<Wanted> sprites, textures;
    std::vector<Animation> animations;
    std::vector<Noise> sounds;
};

// Reads every list in the folder. common.txt and sounds.txt explain their format.
Wishes ReadWishes(const std::filesystem::path& folder);

// Thrown for a picture or sound that can't be made yet. It is left out and reported.
struct Undrawn {};

// Draws one picture into a canvas of its size.
using Painter = void (*)(Canvas& canvas, const Wanted& wanted);
using Painters = std::map<std::string_view, Painter>;
const Painters& AllPainters();

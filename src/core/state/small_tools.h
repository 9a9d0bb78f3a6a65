#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/object.h"

// Sorting orders for the panels of mini games: a closed game, an open one, panels above an open one, and the topmost
// panels. No panel uses them.
struct MINIGAME_LAYER {
    static constexpr int LAYER_0 = -2, LAYER_1 = 6, LAYER_2 = 7, LAYER_3 = 8;
};

struct MINIGAME_LANGUAGE {
    static constexpr const char *LANGUAGE_1 = "_eng", *LANGUAGE_2 = "_in";
};

struct NUMBER_TRACKING {
    static constexpr float TRACKING_50 = 0.5f, TRACKING_60 = 0.6f, TRACKING_70 = 0.7f, TRACKING_80 = 0.8f,
                           TRACKING_90 = 0.9f, TRACKING_100 = 1;
    static constexpr std::array TRACKING{TRACKING_50, TRACKING_60, TRACKING_70, TRACKING_80, TRACKING_90, TRACKING_100};
};

struct IntUtil {
    // Rounds towards zero to a multiple of 10 to the power `count`.
    static int64_t Floor(int64_t o, int count);
};

struct LogicHelper {
    using Floats = std::vector<float>;
    using Quaternion = std::array<float, 4>;

    // Copies the first `size` numbers; empty if there are fewer.
    static Floats CopyToFloatArray(std::span<const float> fArray, size_t size);
    static void CopyToFloatArray(std::span<const float> sArray, std::span<float> dArray, size_t size);
    static Floats ConvertToFloatArray(float x, float y, float z, float w) { return {x, y, z, w}; }
    static Floats ConvertToFloatArray(const Color& c) { return {c.r, c.g, c.b, c.a}; }
    static Floats ConvertToFloatArray(const Vec3& v) { return {v.x, v.y, v.z}; }
    static Quaternion ConvertToQuaternion(std::span<const float, 4> f) { return {f[0], f[1], f[2], f[3]}; }
    static Vec3 ConvertToVector3(std::span<const float, 3> f) { return {f[0], f[1], f[2]}; }
    static Color ConvertToColor(std::span<const float, 4> f) { return {f[0], f[1], f[2], f[3]}; }

    static void SetXYtoLocalPosition(Object& tm, float x, float y);
    static void SetXtoLocalPosition(Object& tm, float x);
    static void SetYtoLocalPosition(Object& tm, float y);
    static void SetZtoLocalPosition(Object& tm, float z);

    // Returns the values of the items in a text, or nothing if it has none. An item looks like "#a:value", where
    // `splitChar` is the letter a. Values that aren't empty come first.
    using Items = std::vector<std::optional<std::string>>;
    static std::optional<Items> GetItemsFormStringData(char splitChar, std::string_view szData);
};

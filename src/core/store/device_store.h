#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <variant>

// Keeps numbers and texts by name on this device.
class DeviceStore {
public:
    using Value = std::variant<int32_t, std::string>;

    static int32_t GetInt(std::string_view key, int32_t otherwise = 0);
    static std::string GetString(std::string_view key, std::string otherwise = "");
    static bool Has(std::string_view key);
    static void SetInt(std::string_view key, int32_t value) { Set({{key, value}}); }
    static void SetString(std::string_view key, std::string value) { Set({{key, std::move(value)}}); }
    // Stores all entries together: after a power failure, either all of them are there or none.
    static void Set(std::initializer_list<std::pair<std::string_view, Value>> entries);
    static void DeleteAll();

    // Reads the settings from the data folder again at the next use.
    static void Reload();
};

// Like DeviceStore, but a value that was changed outside the client reads as its default.
class CheckedStore {
public:
    static int32_t GetInt(std::string_view key, int32_t otherwise);
    static std::string GetString(std::string_view key, std::string otherwise);
    static void SetInt(std::string_view key, int32_t value);
    static void SetString(std::string_view key, std::string value);
};

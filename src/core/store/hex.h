/*
 * Turns bytes into lowercase hexadecimal digits and back, two digits per byte with the high half
 * first, so byte 175 becomes "af".
 */
#pragma once
#include <optional>
#include <string>
#include <string_view>

inline std::string ToHex(std::string_view bytes) {
    std::string text;
    text.reserve(bytes.size() * 2);
    // The byte must be unsigned: a negative char would give an index before the first digit.
    for (const unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

// Returns none if the text is anything but pairs of hexadecimal digits.
inline std::optional<std::string> FromHex(std::string_view text) {
    const auto digit = [](char c) {
        if (c >= '0' && c <= '9') return c - '0';
        if (c >= 'a' && c <= 'f') return c - 'a' + 10;
        if (c >= 'A' && c <= 'F') return c - 'A' + 10;
        return -1;
    };
    if (text.size() % 2) return {};
    std::string bytes;
    for (size_t i = 0; i < text.size(); i += 2) {
        const int high = digit(text[i]), low = digit(text[i + 1]);
        // One wrong character rejects the whole text, while an empty text gives empty bytes.
        if (high < 0 || low < 0) return {};
        bytes += static_cast<char>(high * 16 + low);
    }
    return bytes;
}

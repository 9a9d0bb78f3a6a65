#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>

std::string Md5Hex(std::string_view text);
std::string RandomHex(int bytes);

// This device's secret. It protects the saved password, and settings against changes from outside the client.
class DeviceKey {
public:
    static constexpr int kCheckKeys = 5;

    // Encrypts a text into hexadecimal digits.
    static std::string Protect(std::string_view text);
    // Returns none for a text that this device did not protect.
    static std::optional<std::string> Reveal(std::string_view hidden);

    static const std::string& PrivateKey();
    static const std::array<std::string, kCheckKeys>& CheckKeys();

    // Reads the secret from the data folder again at the next use.
    static void Reload();
};

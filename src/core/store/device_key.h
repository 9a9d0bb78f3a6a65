#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>

std::string Md5Hex(std::string_view text);
std::string RandomHex(int bytes);

// The secret of this device, made on first use and kept in a file that only its owner reads. It protects the saved
// password and shows whether a setting was changed outside the client.
class DeviceKey {
public:
    static constexpr int kCheckKeys = 5;

    // The text as letters and digits that only this device can read back.
    static std::string Protect(std::string_view text);
    // None for anything that was not protected here.
    static std::optional<std::string> Reveal(std::string_view hidden);

    static const std::string& PrivateKey();
    static const std::array<std::string, kCheckKeys>& CheckKeys();

    // Reads the data folder anew at the next use.
    static void Reload();
};

#pragma once
#include <cstdlib>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class PlatformKind { kAndroid, kIOS, kDesktop, kWeb };
enum class Reach { kNone, kMobile, kLocal };

// The device that the app runs on. Facts about it can be set for each run, so that a phone's behaviour can be tried on
// a desktop.
struct Device {
    static inline PlatformKind platform = PlatformKind::kDesktop;
    static inline Reach reach = Reach::kLocal;
    static inline std::string kind = "Desktop", model = "Parlour desktop", name, uniqueId;
    static bool Phone() { return platform == PlatformKind::kAndroid || platform == PlatformKind::kIOS; }

    static void Vibrate() { ++vibrations; }
    static inline int vibrations = 0;
    // Opens a web page in the system's browser. Returns false for anything but a plain http or https address, and if
    // xdg-open can't be run. If `headless` is set, it only remembers the address.
    static bool OpenAddress(const std::string& address);
    // Like OpenAddress, but also takes the address of a page in a phone's store (market://).
    static bool OpenStorePage(const std::string& address);
    static inline std::string lastAddress;
    static inline bool headless = !std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY");
    static bool IsWebAddress(std::string_view address);
    // Calls a function of the web page that the client runs in, with `text` as its argument if there is one. A desktop
    // has no such page, so the script is only kept in lastScript.
    static void CallHostPage(const std::string& function, std::optional<std::string> text = {});
    static inline std::string lastScript;
    static std::vector<std::string> HostAddresses();

private:
    static bool Open(const std::string& address);
};

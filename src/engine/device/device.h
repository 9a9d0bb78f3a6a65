#pragma once
#include <cstdlib>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class PlatformKind { kAndroid, kIOS, kDesktop, kWeb };
enum class Reach { kNone, kMobile, kLocal };

// Facts about the machine. They are settings of a run, so that a phone's roads can be tried on a desktop.
struct Device {
    static inline PlatformKind platform = PlatformKind::kDesktop;
    static inline Reach reach = Reach::kLocal;
    static inline std::string kind = "Desktop", model = "Parlour desktop", name, uniqueId;
    static bool Phone() { return platform == PlatformKind::kAndroid || platform == PlatformKind::kIOS; }

    static void Vibrate() { ++vibrations; }
    static inline int vibrations = 0;
    // In the system's browser, as one argument and through no shell. False for anything but http and https.
    // Without a display it only keeps the address.
    static bool OpenAddress(const std::string& address);
    // The same, where a phone's store may also open the page itself.
    static bool OpenStorePage(const std::string& address);
    static inline std::string lastAddress;
    static inline bool headless = !std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY");
    static bool IsWebAddress(std::string_view address);
    // Calls a function of the web page that the client runs in, with a text where there is one. Elsewhere the script is
    // only kept.
    static void CallHostPage(const std::string& function, std::optional<std::string> text = {});
    static inline std::string lastScript;
    static std::vector<std::string> HostAddresses();

private:
    static bool Open(const std::string& address);
};

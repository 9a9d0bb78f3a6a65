#pragma once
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

    static void Vibrate();
    static inline int vibrations = 0;
    // In the system's browser, as one argument and through no shell. False for anything but http and https.
    static bool OpenAddress(const std::string& address);
    static bool IsWebAddress(std::string_view address);
    static std::vector<std::string> HostAddresses();
};

#include "protocol/room/buttons.h"

#include <algorithm>
#include <cctype>

bool IsWebAddress(std::string_view szMSG) {
    const auto begins = [&](std::string_view scheme) {
        // substr stops at the end of a short text, which then differs in length and doesn't match.
        // The unsigned char keeps tolower defined for bytes above 127.
        return std::ranges::equal(szMSG.substr(0, scheme.size()), scheme,
                                  [](unsigned char a, char b) { return std::tolower(a) == b; });
    };
    return begins("http://") || begins("https://");
}

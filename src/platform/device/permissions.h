#pragma once
#include <set>
#include <string>

// The permissions that the player has given the app on the phone. This stand-in grants every request.
struct Permissions {
    static inline std::set<std::string> granted;
    static bool Has(const std::string& permission) { return granted.contains(permission); }
    static void Ask(const std::string& permission) { granted.insert(permission); }
};

#pragma once
#include <set>
#include <string>

// What the player lets the app do on his phone. The stand-in grants what it is asked for.
struct Permissions {
    static inline std::set<std::string> granted;
    static bool Has(const std::string& permission) { return granted.contains(permission); }
    static void Ask(const std::string& permission) { granted.insert(permission); }
};

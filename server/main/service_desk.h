#pragma once
#include <map>
#include <set>
#include <string>

// Purchases and photos that came from the players' devices.
struct ServiceBook {
    std::set<std::string> credited;             // orders whose gold was paid out
    std::map<std::string, std::string> photos;  // photos that players sent, as PNG files, by file name
    std::set<std::string> inReview;
};

#pragma once
#include <map>
#include <set>
#include <string>

// What the services of the players' devices have brought.
struct ServiceBook {
    std::set<std::string> credited;             // orders whose gold was paid out
    std::map<std::string, std::string> photos;  // that players sent, by name
    std::set<std::string> inReview;
};

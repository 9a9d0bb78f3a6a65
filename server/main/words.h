#pragma once
#include <string>

#include "server/practice_server.h"

// What the server says, in the language that this player reads. "@" stands for a name in it.
std::string Told(const Player& player, const std::string& english, const std::string& name = "");
std::string Told(int language, const std::string& english);

// The same for some fields of everything in a list.
template <class Type, class... Fields>
List<Type> Told(const Player& player, List<Type> list, Fields... fields) {
    for (auto& one : list) ((one.*fields = Told(player, one.*fields)), ...);
    return list;
}

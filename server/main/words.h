#pragma once
#include <string>

#include "server/practice_server.h"

// What the server says, in the language that this player reads. "@" stands for a name in it.
std::string Translated(const Player& player, const std::string& english, const std::string& name = "");
std::string Translated(int language, const std::string& english);

// The same for some fields of everything in a list.
template <class Type, class... Fields>
List<Type> Translated(const Player& player, List<Type> list, Fields... fields) {
    for (auto& one : list) ((one.*fields = Translated(player, one.*fields)), ...);
    return list;
}

#pragma once
#include <string>

#include "server/practice_server.h"

// A text of the server in the player's `language`, or in English if it has no translation. "@" in it stands for `name`.
std::string Translated(const Player& player, const std::string& english, const std::string& name = "");
std::string Translated(int language, const std::string& english);

// Translates the given fields of every element of a list.
template <class Type, class... Fields>
List<Type> Translated(const Player& player, List<Type> list, Fields... fields) {
    for (auto& one : list) ((one.*fields = Translated(player, one.*fields)), ...);
    return list;
}

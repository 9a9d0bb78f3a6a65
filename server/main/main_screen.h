#pragma once
#include <map>
#include <string>

#include "server/connection.h"

struct Player;

// All that the main screen shows besides the games.
void FillMainScreen(Connection& client, const Player& player);

// What the practice server says to requests, by their numbers, for which it has nothing to open.
const std::map<int, std::string>& SmallTalk();

void SayInTicker(Connection& client, const std::string& text);

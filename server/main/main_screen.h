#pragma once
#include <string>

#include "server/connection.h"

struct Player;

// All that the main screen shows besides the games.
void FillMainScreen(Connection& client, const Player& player);

void SayInTicker(Connection& client, const std::string& text);

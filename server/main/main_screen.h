#pragma once
#include <string>

#include "server/connection.h"

struct Player;
struct Session;

// All that the main screen shows besides the games.
void FillMainScreen(Connection& client, const Player& player);
// What of that is words, for who has changed his language.
void Greet(Connection& client, const Player& player);

// "@" stands for a name in it.
void SayInTicker(Session& session, const std::string& text, const std::string& name = "");

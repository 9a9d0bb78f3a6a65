#pragma once
#include <string>

#include "server/connection.h"

struct Player;
struct Session;

// Sends the counters, notices and texts of the main screen.
void FillMainScreen(Connection& client, const Player& player);
// Sends the share button's text and the mascot's greeting.
void Greet(Connection& client, const Player& player);

// Translates a text for the player and shows it in the ticker. "@" in it stands for `name`.
void SayInTicker(Session& session, const std::string& text, const std::string& name = "");

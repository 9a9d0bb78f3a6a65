#pragma once
#include <string>

#include "server/connection.h"

struct Player;
struct Session;

// Sends the counters, notices and texts of the main screen, but not the game buttons or the player's own info.
void FillMainScreen(Connection& client, const Player& player);
// Sends the texts of the main screen. Also called when the player has changed the language.
void Greet(Connection& client, const Player& player);

// Shows a text in the ticker, in the player's language. "@" in it stands for `name`.
void SayInTicker(Session& session, const std::string& text, const std::string& name = "");

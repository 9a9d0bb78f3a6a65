#pragma once

// The scene "Lobby", between the main screen and the tables of one game.
void BuildLobbyScene();

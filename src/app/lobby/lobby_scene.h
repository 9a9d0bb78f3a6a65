#pragma once

// The scene "Lobby": what lies between the main screen and a table of one game.
void BuildLobbyScene();

#pragma once

// Registers the scenes of all tables.
void AddTableScenes();

// Puts the dice and the snail race over the main screen or the lobby that was just built.
void AddMiniGames();

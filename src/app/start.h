#pragma once

// Opens the client with its command line (--settings FILE, --data DIR). The first scene loads during the next frames,
// which the caller has to run: with Window::Run for a player, with a Driver for tests and scripts.
void StartApp(int argc, char** argv);

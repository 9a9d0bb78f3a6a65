#pragma once

// Opens the client with its command line (--settings FILE, --data DIR) and loads its first scene. The caller runs the
// frames: Window::Run for a player, a Driver for tests and scripts.
void StartApp(int argc, char** argv);

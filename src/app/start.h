#pragma once

// Opens the client as its command line says (--settings FILE, --data DIR) and asks for its first scene.
// Frames are up to the caller: Window::Run for a player, a Driver for tests and scripts.
void StartApp(int argc, char** argv);

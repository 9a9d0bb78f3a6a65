#pragma once

// Opens the client with its command line (--settings FILE, --data DIR). The caller then has to run the frames, for
// example with Window::Run.
void StartApp(int argc, char** argv);

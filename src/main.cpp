/*
 * Starts the app, then runs its window; a failed start returns 1.
 */
#include <fmt/format.h>

#include "app/start.h"
#include "engine/device/window.h"

int main(int argc, char** argv) {
    try {
        StartApp(argc, argv);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    Window::Run();
}

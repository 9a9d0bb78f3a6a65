#include "engine/device/window.h"

#include <SDL.h>

#include <algorithm>
#include <fstream>
#include <thread>

#include "engine/device/device.h"
#include "engine/draw/font.h"
#include "engine/draw/pixels.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/painter.h"

namespace {

SDL_Window* g_window = nullptr;
bool g_quitting = false;

[[noreturn]] void Fail(const char* what) { throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError())); }

bool HasDesktop() {
    const std::string_view driver = g_window ? SDL_GetCurrentVideoDriver() : "dummy";
    return driver != "dummy" && driver != "offscreen";
}

// Gives the window the size asked for, or a smaller one of the same shape if the desktop has less free space.
void SetWindowSize(int width, int height) {
    SDL_Rect free;
    double share = 1;
    if (HasDesktop() && SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(g_window), &free) == 0) {
        int top = 0, left = 0, bottom = 0, right = 0;
        SDL_GetWindowBordersSize(g_window, &top, &left, &bottom, &right);
        share = std::min({1., double(free.w - left - right) / width, double(free.h - top - bottom) / height});
    }
    SDL_SetWindowSize(g_window, static_cast<int>(width * share), static_cast<int>(height * share));
}

void AskForGles() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
}

// Allows only X11 and Wayland, unless a driver was chosen, because SDL might otherwise take over a text console.
void ChooseDriver() {
    const char* chosen = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    if (chosen && *chosen) return;
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) throw std::runtime_error("no display");
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland");
}

// Starts the video output. Only with EGL can a window keep what was painted into it. Returns false if the display or
// the driver doesn't allow this way of drawing.
bool StartVideo(bool withEgl) {
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, withEgl ? "1" : "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("no display");
    SDL_DisplayMode desktop{};
    SDL_GetDesktopDisplayMode(0, &desktop);
    // With EGL the window would show garbage on a display with 16 bits per pixel, or with 30, which SDL reports as an
    // unknown format.
    if (withEgl && SDL_BITSPERPIXEL(desktop.format) < 24) return false;
    AskForGles();
    // The driver stays loaded, so that the next window opens faster.
    return SDL_GL_LoadLibrary(nullptr) == 0;
}

// Whether the desktop covers the middle of the display, which it doesn't if the display was switched off.
bool HasMiddle(int display) {
    SDL_Rect all{}, free{};
    SDL_GetDisplayBounds(display, &all);
    SDL_GetDisplayUsableBounds(display, &free);
    const SDL_Point middle{all.x + all.w / 2, all.y + all.h / 2};
    return SDL_PointInRect(&middle, &free);
}

// Sets the window's size and centres it on its own display, or on the next one that is switched on.
void SetCentered(int width, int height) {
    const int own = SDL_GetWindowDisplayIndex(g_window), count = SDL_GetNumVideoDisplays();
    int display = own;
    for (int i = 1; i < count && !HasMiddle(display); ++i) display = (own + i) % count;
    SDL_SetWindowSize(g_window, width, height);
    const int middle = static_cast<int>(SDL_WINDOWPOS_CENTERED_DISPLAY(display));
    SDL_SetWindowPosition(g_window, middle, middle);
}

}  // namespace

void Window::Open(const Options& options) {
    if (IsOpen()) return;
    if (options.offscreen) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
        Device::headless = true;
    }
    ChooseDriver();
    if (!SDL_WasInit(SDL_INIT_VIDEO) && !StartVideo(true)) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        StartVideo(false);
    }
    AskForGles();
    g_window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                                options.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!g_window) Fail("no window");
    Graphics::Open(g_window);
    Font::StartSheet();
    Painter::Refresh();
    Painter::PaintInPatches(Graphics::KeepPicture());
    SetSync(!options.offscreen);
    g_quitting = false;
    TakeSize();
}

void Window::Close() {
    if (!IsOpen()) return;
    Graphics::Close();
    SDL_DestroyWindow(std::exchange(g_window, nullptr));
}

bool Window::IsOpen() { return g_window != nullptr; }

Vec2 Window::Size() { return Painter::Size(); }

void Window::Resize(int width, int height) {
    if (!IsOpen()) return SetSize(width, height);
    SetWindowSize(width, height);
    TakeSize();
}

void Window::TakeSize() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(g_window, &width, &height);
    SetSize(width, height);
}

void Window::SetSize(int width, int height) {
    Painter::Resize({static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))});
    if (UIRoot* root = UIRoot::Current()) root->UpdateScale();
}

void Window::SetFullScreen(bool on) {
    if (!HasDesktop() || on == FullScreen()) return;
    static int width, height;  // size of the window before it filled the screen
    if (on) {
        SDL_Rect screen;
        SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(g_window), &screen);
        SDL_GetWindowSize(g_window, &width, &height);
        // Without a window manager nothing else makes the window as large as the screen.
        SetCentered(screen.w, screen.h);
    }
    SDL_SetWindowFullscreen(g_window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    if (!on) SetCentered(width, height);
    TakeSize();
}

bool Window::FullScreen() { return IsOpen() && (SDL_GetWindowFlags(g_window) & SDL_WINDOW_FULLSCREEN_DESKTOP); }

Vec2 Window::ToWorld(Vec2 pixels) {
    const Vec2 size = Size();
    return {(2 * pixels.x - size.x) / size.y, 2 * pixels.y / size.y - 1};
}

Vec2 Window::ToPixels(Vec2 world) {
    const Vec2 size = Size();
    return {(world.x * size.y + size.x) / 2, (world.y + 1) * size.y / 2};
}

void Window::Frame(double seconds) {
    if (IsOpen()) TakeEvents();
    Input::Dispatch();
    Play(seconds);
}

void Window::Play(double seconds) {
    World::Frame(seconds);
    Layout::Run();
    // Without a display there is nothing to show; SavePicture paints for itself.
    if (IsOpen() && Painter::Update() && !Device::headless) {
        Painter::Paint();
        SDL_GL_SwapWindow(g_window);
    }
    World::EndFrame();
}

void Window::Run() {
    using Time = std::chrono::steady_clock;
    for (auto last = Time::now(); !Quitting();) {
        TakeEvents();  // on a phone this blocks while the app is in the background
        Input::Dispatch();
        const auto now = Time::now();
        Play(std::chrono::duration<double>(now - last).count());
        last = now;
        // Sleeps until just before the frame's end, because waiting for the display may take the rest.
        std::this_thread::sleep_until(now + std::chrono::duration<double>(0.9 / std::max(frameRate, 1)));
    }
    World::Quit();
}

void Window::SetSync(bool on) {
    if (IsOpen()) SDL_GL_SetSwapInterval(on);
}

void Window::Quit() { g_quitting = true; }
bool Window::Quitting() { return g_quitting; }

bool Window::SavePicture(const std::filesystem::path& file) {
    if (!IsOpen()) return false;
    Painter::PaintAll();
    Painter::Update();
    Painter::Paint();
    const Vec2 size = Size();
    const Pixels seen = NewPixels(static_cast<int>(size.x), static_cast<int>(size.y));
    Graphics::ReadBack(seen->pixels);
    Painter::PaintAll();
    std::ofstream out(file, std::ios::binary);
    return out << Resources::EncodePng(*seen) && out.flush();
}

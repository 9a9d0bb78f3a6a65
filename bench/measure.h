#pragma once
#include <GLES2/gl2.h>
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>
#include <ctime>
#include <string>
#include <vector>

#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "engine/widgets/painter.h"

// Returns the seconds of processor time that this thread has used, so that other programs on the machine don't count.
inline double Worked() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

// Returns the figure below which this share of all figures lies.
inline double At(std::vector<double> figures, double share) {
    const auto place = figures.begin() + static_cast<long>(static_cast<double>(figures.size()) * share);
    std::nth_element(figures.begin(), place, figures.end());
    return *place;
}

// Returns the figure of a frame or run that was hardly disturbed: at most one in ten is lower.
inline double Quiet(std::vector<double> figures) { return At(std::move(figures), 0.1); }

inline std::string Compare(double figure, double limit, const char* unit) {
    return fmt::format("{:.3g} of at most {} {}{}", figure, limit, unit, figure > limit ? ": MISSED" : "");
}

// Makes the driver cull every triangle, because a driver that paints in software would push the client's data out of
// the processor's caches.
inline void PaintNothing() {
    glEnable(GL_CULL_FACE);
    glCullFace(GL_FRONT_AND_BACK);
}

// Runs and paints one frame. Returns the seconds of work before the painting.
template <class Change>
double WorkedFrame(Change change) {
    const double start = Worked();
    change();
    World::Frame(1.0 / 60);
    Painter::Update();
    World::EndFrame();
    const double worked = Worked() - start;
    Painter::Paint();
    return worked;
}

// An offscreen window keeps its picture, so only the areas that changed have to be painted.
inline void OpenWindow() {
    Window::Open({.offscreen = true});
    Painter::PaintInPatches(true);
}

// Opens a window that paints nothing, with an empty root in which a benchmark builds its scene.
inline Object* OpenStage() {
    OpenWindow();
    PaintNothing();
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    return root;
}

// Measures each frame of the benchmark, then clears the scene and closes the window.
inline void MeasureMoment(benchmark::State& state) {
    std::vector<double> figures;
    for (auto _ : state) {
        figures.push_back(WorkedFrame([] {}));
        state.SetIterationTime(figures.back());
    }
    World::Clear();
    Window::Close();
    state.SetLabel(Compare(At(figures, 0.95) * 1e3, 2, "ms in 19 of 20 frames"));
}

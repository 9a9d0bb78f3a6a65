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

// Seconds that this thread has worked: others on the machine don't count.
inline double Worked() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

// The figure that such a share of all lies below.
inline double At(std::vector<double> figures, double share) {
    const auto place = figures.begin() + static_cast<long>(static_cast<double>(figures.size()) * share);
    std::nth_element(figures.begin(), place, figures.end());
    return *place;
}

// One in ten is quicker. Those in the middle tell more about what else the machine does.
inline double Quiet(std::vector<double> figures) { return At(std::move(figures), 0.1); }

inline std::string Compare(double figure, double limit, const char* unit) {
    return fmt::format("{:.3g} of at most {} {}{}", figure, limit, unit, figure > limit ? ": MISSED" : "");
}

// A graphics card paints beside us. A driver that paints in software would empty our caches: it gets nothing to do.
inline void PaintNothing() {
    glEnable(GL_CULL_FACE);
    glCullFace(GL_FRONT_AND_BACK);
}

// The work of one frame up to where it is the driver's.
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

// A window off screen keeps its picture only as long as nobody shows it, and nobody does.
inline void OpenWindow() {
    Window::Open({.offscreen = true});
    Painter::PaintInPatches(true);
}

// Where a lively moment of the game is brought about.
inline Object* OpenStage() {
    OpenWindow();
    PaintNothing();
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    return root;
}

// Frame by frame from here on; then the stage is gone.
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

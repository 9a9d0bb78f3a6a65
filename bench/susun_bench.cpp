// The busiest moment of a Susun hand: all cards of four seats turn, and coins fly between them.
#include <benchmark/benchmark.h>

#include "bench/measure.h"
#include "engine/device/window.h"
#include "tests/games/susun/susun_server.h"

namespace {

void SusunShowdown(benchmark::State& state) {
    Window::Open({.offscreen = true});
    PaintNothing();
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    SusunServer::Open(root);
    const auto run = [](int frames) {
        while (frames-- > 0) WorkedFrame([] {});
    };
    run(2);
    SusunServer::Sit();
    SusunServer::Deal();
    run(240);
    SusunServer::Reveal();
    run(60);
    SusunServer::Tell(SusunServer::Part(1, {109, 107, 7, 5}, {20, 20, 20, 20}, {60'000, 20'000, -20'000, 20'000}));
    std::vector<double> figures;
    for (auto _ : state) {
        figures.push_back(WorkedFrame([] {}));
        state.SetIterationTime(figures.back());
    }
    World::Clear();
    Window::Close();
    state.SetLabel(Compare(At(figures, 0.95) * 1e3, 2, "ms in 19 of 20 frames"));
}
BENCHMARK(SusunShowdown)->UseManualTime()->Iterations(240)->Unit(benchmark::kMicrosecond);

}  // namespace

/*
 * Times the world's step alone, with no window: each benchmark fills the scene with routines, and
 * Frames steps it and clears it at the end.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/world.h"
#include "ui/anim/ruvo.h"

// Measures one frame with 10,000 routines that only wait, and one with as many sprites fading.
namespace {

constexpr int kRoutines = 10'000;

Routine Waits() {
    for (;;) co_await NextFrame();
}

void Frames(benchmark::State& state) {
    for (auto _ : state) {
        // With so small a step the fades hardly advance: a million frames make one second.
        World::Frame(1e-6);
        World::EndFrame();
    }
    World::Clear();
}

void RunningRoutines(benchmark::State& state) {
    // One component carries all the waiting routines, whereas each fade below has its own object.
    auto* host = Object::Make("host")->Add<Component>();
    for (int i = 0; i < kRoutines; ++i) host->Start(Waits());
    state.SetLabel("limit 1000 µs");
    Frames(state);
}
BENCHMARK(RunningRoutines)->Unit(benchmark::kMicrosecond);

void RunningFades(benchmark::State& state) {
    for (int i = 0; i < kRoutines; ++i) {
        auto* sprite = Object::Make("sprite")->Add<Sprite>();
        sprite->Start(RuvoCoroutines::AlphaOnOffLoop(sprite, 1, 1, true, true, 0));
    }
    Frames(state);
}
BENCHMARK(RunningFades)->Unit(benchmark::kMicrosecond);

}  // namespace

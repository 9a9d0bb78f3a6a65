// The mini games at their liveliest, frame by frame: their own work, without the driver's.
#include <benchmark/benchmark.h>

#include "bench/measure.h"
#include "engine/device/window.h"
#include "games/mini/dice/dice_roller.h"
#include "games/mini/snail/race_track.h"

namespace {

void Throw(Object* root) { ADD(DiceRollerScript, root)->PlayThrowDice({1, 6, 3}); }

void Race(Object* root) {
    const List<st00_SR_RACE> plan{{0, 0, 1500, 10, 0}, {1, 0, 1500, 10, 1}, {2, 0, 1000, 30, 0}};
    ADD(RaceTrack, root)->StartGame({{}, plan, plan, plan, BetPosition::RED, 0});
}

void LivelyRound(benchmark::State& state, void (*begin)(Object* root)) {
    Window::Open({.offscreen = true});
    PaintNothing();
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    begin(root);
    std::vector<double> figures;
    for (auto _ : state) {
        figures.push_back(WorkedFrame([] {}));
        state.SetIterationTime(figures.back());
    }
    World::Clear();
    Window::Close();
    state.SetLabel(Compare(At(figures, 0.95) * 1e3, 2, "ms in 19 of 20 frames"));
}
BENCHMARK_CAPTURE(LivelyRound, Dice, Throw)->UseManualTime()->Iterations(200)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(LivelyRound, Snails, Race)->UseManualTime()->Iterations(240)->Unit(benchmark::kMicrosecond);

}  // namespace

// Measures the mini games at their busiest, frame by frame.
#include <benchmark/benchmark.h>

#include "bench/measure.h"
#include "games/mini/dice/dice_roller.h"
#include "games/mini/snail/race_track.h"

namespace {

void Throw(Object* root) { ADD(DiceRollerScript, root)->PlayThrowDice({1, 6, 3}); }

void Race(Object* root) {
    // The same three entries are passed for all three lists.
    const List<st00_SR_RACE> plan{{0, 0, 1500, 10, 0}, {1, 0, 1500, 10, 1}, {2, 0, 1000, 30, 0}};
    ADD(RaceTrack, root)->StartGame({{}, plan, plan, plan, BetPosition::RED, 0});
}

// The round is started before the first measured frame, so starting it isn't counted. Each
// iteration then advances the scene by 1/60 s: 200 of them cover 3.3 s, 240 cover 4 s.
void LivelyRound(benchmark::State& state, void (*begin)(Object* root)) {
    Object* root = OpenStage();
    begin(root);
    MeasureMoment(state);
}
BENCHMARK_CAPTURE(LivelyRound, Dice, Throw)->UseManualTime()->Iterations(200)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(LivelyRound, Snails, Race)->UseManualTime()->Iterations(240)->Unit(benchmark::kMicrosecond);

}  // namespace

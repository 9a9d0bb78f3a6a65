// Measures the busiest moments of the domino table, frame by frame.
#include <benchmark/benchmark.h>

#include "bench/measure.h"
#include "games/domino/table_scene.h"
#include "tests/games/domino/domino_stage.h"

namespace {

void DealAll(DominoDealer& dealer) { dealer.Deal(); }

// Coins fly to the winner over the bones of a finished hand.
void PayAll(DominoDealer& dealer) {
    while (!dealer.hand.IsOver()) {
        const auto play = dealer.hand.Pick();
        play ? void(dealer.hand.Lay(*play)) : dealer.hand.Pass();
    }
    dealer.Resume();
    dealer.Pay(1);
}

void BusiestMoment(benchmark::State& state, void (*begin)(DominoDealer&)) {
    Object* root = OpenStage();
    DominoDealer dealer(4, emRULE_37::DRAW);
    dealer.OpenRoom();
    AddDominoTable(root);
    WorkedFrame([] {});
    dealer.Sit();
    begin(dealer);
    MeasureMoment(state);
}
BENCHMARK_CAPTURE(BusiestMoment, DominoDeal, DealAll)->UseManualTime()->Iterations(240)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BusiestMoment, DominoResult, PayAll)->UseManualTime()->Iterations(180)->Unit(benchmark::kMicrosecond);

}  // namespace

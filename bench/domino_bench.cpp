// The busiest moments of the domino table, frame by frame: its own work, without the driver's.
#include <benchmark/benchmark.h>

#include "bench/measure.h"
#include "engine/device/window.h"
#include "games/domino/table_scene.h"
#include "tests/games/domino/domino_table.h"

namespace {

void DealAll(DominoDealer& dealer) { dealer.Deal(); }

// Coins fly from three seats over a full board.
void PayAll(DominoDealer& dealer) {
    while (!dealer.hand.IsOver()) {
        const auto play = dealer.hand.Pick();
        play ? void(dealer.hand.Lay(*play)) : dealer.hand.Pass();
    }
    dealer.Resume();
    dealer.Pay(1);
}

void BusiestMoment(benchmark::State& state, void (*begin)(DominoDealer&)) {
    Window::Open({.offscreen = true});
    PaintNothing();
    DominoDealer dealer(4, emRULE_37::DRAW);
    dealer.OpenRoom();
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    AddDominoTable(root);
    WorkedFrame([] {});
    dealer.Sit();
    begin(dealer);
    std::vector<double> figures;
    for (auto _ : state) {
        figures.push_back(WorkedFrame([] {}));
        state.SetIterationTime(figures.back());
    }
    World::Clear();
    Window::Close();
    state.SetLabel(Compare(At(figures, 0.95) * 1e3, 2, "ms in 19 of 20 frames"));
}
BENCHMARK_CAPTURE(BusiestMoment, DominoDeal, DealAll)->UseManualTime()->Iterations(240)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BusiestMoment, DominoResult, PayAll)->UseManualTime()->Iterations(180)->Unit(benchmark::kMicrosecond);

}  // namespace

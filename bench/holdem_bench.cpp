// Measures the busiest moments of the hold'em table, frame by frame.
#include <benchmark/benchmark.h>

#include "bench/measure.h"
#include "tests/games/holdem/holdem_stage.h"

namespace {

using namespace Holdem38;

void Frames(int count) {
    for (int i = 0; i < count; ++i) WorkedFrame([] {});
}

// Two cards fly to each of nine seats.
void DealToNine() { Deal({1, 14}); }

// Nine hands open, and everybody gets a part of the pot.
void ShowAndPay() {
    DealToNine();
    Frames(500);
    Board({27, 12, 25, 38, 51}, 5);
    Frames(200);
    R_38_CARDOPEN open{.nSTEP = GAME_STEP_03::IS_CARD_OPEN};
    R_38_RESULTINFO pots{.nSTEP = GAME_STEP_03::IS_WIN_MONEY1};
    for (int serial = 0; serial < 9; ++serial) {
        open.lUSER.push_back({.stUSER = {serial, ""}, .nWIN = 2, .lCARDS = Wire({2 + serial, 15 + serial})});
        pots.lRESULT.push_back({.stUSER = {serial, ""}, .nWINLOSE = 2, .nMOVETIME = 600, .stRESULTMONEY = 100'000});
    }
    Tell(open);
    Tell(pots);
}

void HoldemMoment(benchmark::State& state, void (*begin)()) {
    Object* root = OpenStage();
    Open(root);
    Frames(1);
    Sit();
    begin();
    MeasureMoment(state);
}
BENCHMARK_CAPTURE(HoldemMoment, Deal, DealToNine)->UseManualTime()->Iterations(180)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(HoldemMoment, Showdown, ShowAndPay)->UseManualTime()->Iterations(240)->Unit(benchmark::kMicrosecond);

}  // namespace

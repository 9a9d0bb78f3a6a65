// Measures the busiest moments of the climbing tables, frame by frame.
#include <benchmark/benchmark.h>

#include "bench/measure.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "tests/games/zivized/zivized_stage.h"

namespace {

void Frame() {
    WorkedFrame([] {});
}

// Thirteen cards fly to each seat.
void DealAll() { Server::Deal("3D 3H 4S 5D 6D 7D 8D 9D JH JS KC 1D 2S"); }

// Coins fly while a jackpot is shown.
void PayAll() {
    DealAll();
    for (int i = 0; i < 600; ++i) Frame();
    Server::Tell<zivized::R_RESULT>([](auto& result) {
        result.lANITIME = {{0, 100}, {1, 1000}, {2, 4000}};
        for (int rank = 1; rank <= Server::Players(); ++rank)
            result.lUSER.push_back({.stUSER = {rank - 1, ""}, .nRANK = rank, .stRESULTMONEY = 100'000});
    });
    JackpotPlate::Instance->SetResultJackpot(4, 123'456'700, 1, 1, 0, false);
}

void OpenZivized(Object* root) { Server::Open(root, "41"); }

void BusiestMoment(benchmark::State& state, void (*open)(Object*), void (*begin)()) {
    Object* root = OpenStage();
    open(root);
    Frame();
    Server::Sit();
    begin();
    MeasureMoment(state);
}
// clang-format off
BENCHMARK_CAPTURE(BusiestMoment, Deal, OpenZivized, DealAll)->UseManualTime()->Iterations(180)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BusiestMoment, Result, OpenZivized, PayAll)->UseManualTime()->Iterations(240)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BusiestMoment, SoloResult, Server::OpenSolo, PayAll)->UseManualTime()->Iterations(240)->Unit(benchmark::kMicrosecond);
// clang-format on

}  // namespace

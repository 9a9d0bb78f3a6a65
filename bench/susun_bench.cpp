// Measures the busiest moment of a Susun hand, when a line of cards is compared.
#include <benchmark/benchmark.h>

#include "bench/measure.h"
#include "tests/games/susun/susun_stage.h"

namespace {

void SusunLineCompared(benchmark::State& state) {
    Object* root = OpenStage();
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
    SusunServer::Compared hand;
    R_36_RESULTPART line = hand.showdown.Line(1);
    for (auto& info : line.lWINLOSE)
        for (auto& entry : info.lWINLOSE) entry.nMULTI = 20;  // as many coins as there can be
    Tell(line);
    MeasureMoment(state);
}
BENCHMARK(SusunLineCompared)->UseManualTime()->Iterations(240)->Unit(benchmark::kMicrosecond);

}  // namespace

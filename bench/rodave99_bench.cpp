// Measures the busiest moments of the Rodave99 table, frame by frame.
#include <benchmark/benchmark.h>

#include "bench/measure.h"
#include "tests/games/rodave99/rodave99_stage.h"

namespace {

using namespace Rodave39;
using enum GAME_STEP_RODAVE99;

void Frames(int count) {
    for (int i = 0; i < count; ++i) WorkedFrame([] {});
}

// All 28 bones lie in a row, and two parts of the row change places.
void CutTheRow() {
    Step(IS_USER_SHUFFLE, false, 2, 5'000);
    Frames(30);
    Tell(R_39_SHUFFLEANI{5, 9, 10, 15});
}

// Deals four bones to each of seven seats.
void DealToSeven() {
    Step(IS_DIVIDE);
    std::map<int, List<stBONE>> hands{{0, {{6, 6}, {3, 4}, {1, 2}, {0, 5}}}};
    for (int serial = 1; serial < 7; ++serial) hands[serial] = List<stBONE>(4, kCovered);
    Deal(R_39_DIVIDE{}, &R_39_DIVIDE::lUSERS, hands);
}

// Seven special hands open, and everybody gets a part of the pot.
void ShowAndPay() {
    DealToSeven();
    Frames(400);
    Rodave99()._potMoney = 7'000'000;
    R_39_GAMERESULT result{.stPOTMONEY = 7'000'000};
    for (int serial = 0; serial < 7; ++serial)
        result.lRESULT.push_back(
            {.stUSER = {serial, ""},
             .stRESULTMONEY = 1'000'000,
             .nRANK = 1,
             .stOPENDATA = {.nJOKBO = JOKBO::SIXDEVIL, .lBONES = {{0, serial % 7}, {1, 5}, {2, 4}, {3, 3}}}});
    Tell(result);
    Step(IS_BONE_OPEN);
    Step(IS_WINNER_ANI, false, 1);
}

void Rodave99Moment(benchmark::State& state, void (*begin)()) {
    Object* root = OpenStage();
    Open(root);
    Frames(1);
    Sit(7);
    Step(IS_STOP);
    Step(IS_BLIND_BETTING);
    begin();
    MeasureMoment(state);
}
BENCHMARK_CAPTURE(Rodave99Moment, Cut, CutTheRow)->UseManualTime()->Iterations(180)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Rodave99Moment, Deal, DealToSeven)->UseManualTime()->Iterations(180)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Rodave99Moment, Showdown, ShowAndPay)
    ->UseManualTime()
    ->Iterations(240)
    ->Unit(benchmark::kMicrosecond);

}  // namespace

// Measures how much of the window a frame paints while the player only waits.
#include <benchmark/benchmark.h>

#include "app/start.h"
#include "bench/measure.h"
#include "core/state/global_infos.h"
#include "tests/games/holdem/holdem_stage.h"
#include "tools/looks/looks.h"

namespace {

// Patches are clipped to the window, and one wholly outside adds nothing. A patch of 128 by 72
// makes 1%; where patches overlap, the shared area counts twice.
double PercentPainted() {
    const SDL_Rect window{0, 0, 1280, 720};
    double points = 0;
    for (const SDL_Rect& patch : Painter::ToPaint()) {
        SDL_Rect seen;
        if (SDL_IntersectRect(&patch, &window, &seen)) points += seen.w * seen.h;
    }
    return 100 * points / (window.w * window.h);
}

void MeasureWaiting(benchmark::State& state) {
    double percent = 0;
    // Paints what the setup left over, so that it doesn't count as waiting.
    WorkedFrame([] {});
    for (auto _ : state) {
        Window::Frame(1.0 / 60);
        // Has to be read between the frame and the painting of its patches.
        percent += PercentPainted();
        Painter::Paint();
    }
    World::Clear();
    Window::Close();
    state.SetLabel(Compare(percent / static_cast<double>(state.iterations()), 5, "% of the window painted a frame"));
}

void WaitingOnMainScreen(benchmark::State& state) {
    // The process number in the name keeps runs at the same time out of each other's data.
    const auto phone = std::filesystem::temp_directory_path() / fmt::format("parlour_bench_{}", getpid());
    std::string words[] = {"benchmarks", "--data", phone.string()};
    char* arguments[] = {words[0].data(), words[1].data(), words[2].data()};
    OpenStage();
    StartApp(3, arguments);
    cGlobalInfos::SetURL(Practice().WebAddress("/baseinfo.html?debug="));
    Driver driver;
    driver.Run(2);  // the app opens its first scene by itself
    SignIn(driver, "Login");
    driver.Wait("OnGift", 20);
    driver.Run(6);  // until the welcome in the ticker has gone
    MeasureWaiting(state);
    std::filesystem::remove_all(phone);
}
BENCHMARK(WaitingOnMainScreen)->Iterations(600)->Unit(benchmark::kMicrosecond);

// Another player has 20 seconds for the turn.
void WaitingAtTable(benchmark::State& state) {
    Holdem38::Open(OpenStage());
    WorkedFrame([] {});
    Holdem38::Sit();
    Holdem38::Deal({1, 14});
    // 500 frames are 8.3 s of game time for the deal to play out before the turn starts.
    for (int i = 0; i < 500; ++i) WorkedFrame([] {});
    Holdem38::Turn(3, 100'000);
    MeasureWaiting(state);
}
// 600 frames last 10 s of game time, so the measurement ends within the 20 seconds of the turn.
BENCHMARK(WaitingAtTable)->Iterations(600)->Unit(benchmark::kMicrosecond);

}  // namespace

#include <benchmark/benchmark.h>

#include "engine/draw/Drawing.h"
#include "engine/host/Host.h"
#include "engine/host/Journal.h"

// A player's way through menus and songs, with every frame drawn. Wanted: no frame above 1/60 s. The journal,
// build/logs/journey, says what the long ones have done.
static void LongFramesOfAJourney(benchmark::State& state) {
    engine::Host host(
        {.headless = true, .scene = "IntroScene", .script = "bench/game/journey.play", .log = "build/logs/journey"});
    host.CanDraw();
    engine::TheDrawing().eachFrame = true;
    for (auto _ : state) {
        if (host.Run() != 0) return state.SkipWithError("the script failed");
    }
    state.counters["long_frames"] = static_cast<double>(std::ranges::count_if(
        engine::TheJournal().Lines(), [](const std::string& line) { return line.find(" frame    ") != line.npos; }));
}
BENCHMARK(LongFramesOfAJourney)->Unit(benchmark::kMillisecond)->Iterations(1);

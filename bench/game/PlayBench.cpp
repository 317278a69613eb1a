#include <benchmark/benchmark.h>

#include <algorithm>

#include "Allocations.h"
#include "engine/draw/Drawing.h"
#include "engine/host/Host.h"
#include "engine/time/BusyTime.h"
#include "game/gameplay/engine/GamePlayCore.h"

using namespace game;

namespace {

constexpr int kFrames = 1800;  // within the song: after it the game goes on to other screens

// The fastest song plays itself. Where every frame is drawn, pictures are decoded and handed over ahead, as for
// players.
struct Play {
    explicit Play(bool isDrawn = false)
        : host({.headless = true, .scene = "ScenesManager", .settings = {{"song", "william-tell"}}}) {
        engine::TheDrawing().eachFrame = isDrawn && host.CanDraw();
        while (!engine::TheWorld().FindAny<GamePlayCore>()) host.Step();
        GamePlayCore::Instance().isAutoPlay = true;
        host.RunFor(5);
        if (!GamePlayCore::Instance().isPlaying) GamePlayCore::Instance().StartGame();
    }
    engine::Host host;
};

}  // namespace

// Wanted: less than 0.15 ms, with a handful of allocations.
static void PlayedFrame(benchmark::State& state) {
    Play play;
    for (int i = 0; i < 600; ++i) play.host.Step();
    const std::size_t before = allocations;
    for (auto _ : state) play.host.Step();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(PlayedFrame)->Unit(benchmark::kMillisecond)->Iterations(kFrames);

// Wanted: with all that is to be drawn, less than 1 ms.
static void PlayedAndDrawnFrame(benchmark::State& state) {
    Play play;
    if (!play.host.CanDraw()) return state.SkipWithError("there is nothing to draw with");
    for (auto _ : state) {
        play.host.Step();
        benchmark::DoNotOptimize(engine::TheDrawing().ListOf(*GamePlayCore::Instance().cam));
    }
}
BENCHMARK(PlayedAndDrawnFrame)->Unit(benchmark::kMillisecond)->Iterations(kFrames);

// Wanted: through all moods and the fever, a median of less than 0.5 ms of processor time and no frame of more than 8.
static void FramesWithAllEffects(benchmark::State& state) {
    Play play(true);
    if (!play.host.CanDraw()) return state.SkipWithError("there is nothing to draw with");
    GamePlayCore& core = GamePlayCore::Instance();
    std::vector<double> milliseconds;
    for (auto _ : state) {
        while (core.isPlaying) {
            const double start = engine::BusyMilliseconds();
            play.host.Step();
            milliseconds.push_back(engine::BusyMilliseconds() - start);
        }
    }
    if (milliseconds.empty()) return state.SkipWithError("the song did not begin");
    std::ranges::sort(milliseconds);
    state.counters["median_ms"] = milliseconds[milliseconds.size() / 2];
    state.counters["worst_ms"] = milliseconds.back();
}
BENCHMARK(FramesWithAllEffects)->Unit(benchmark::kMillisecond)->Iterations(1);

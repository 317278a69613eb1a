#include <benchmark/benchmark.h>

#include "engine/base/Log.h"
#include "engine/host/Host.h"
#include "engine/scene/Assets.h"
#include "engine/time/BusyTime.h"
#include "game/safemode/tamborel/menu/SongListSO.h"
#include "game/safemode/tamborel/play/GameplayController.h"

using namespace game;

namespace {

constexpr int kFrames = 1800;

void Measure(benchmark::State& state, engine::Host& host) {
    double longest = 0;
    for (auto _ : state) {
        const double start = engine::BusyMilliseconds();
        host.Step();
        longest = std::max(longest, engine::BusyMilliseconds() - start);
    }
    state.counters["longest_ms"] = longest;
}

}  // namespace

// Wanted: none of these costs more than PlayedFrame, and the longest frame, in which the song opens, less than 50 ms.
static void MerrowinFrame(benchmark::State& state) {
    const engine::LogCapture quiet;
    engine::Host host({.headless = true, .scene = "merrowin/SafeMode_Merrowin_Gameplay"});
    Measure(state, host);
}
BENCHMARK(MerrowinFrame)->Unit(benchmark::kMillisecond)->Iterations(kFrames);

static void TamborelFrame(benchmark::State& state) {
    const engine::LogCapture quiet;
    engine::Host host({.headless = true, .scene = "tamborel/SafeMode_Tamborel_Gameplay"});
    host.RunFor(1.5);
    tamborel::GameplayController& play = *tamborel::GameplayController::Instance();
    play.SetAutoPlay(true);
    play.LoadLevel(engine::TheAssets().Load<tamborel::SongListSO>("config/tamborel/songs")->SongData.At("oh-susanna"));
    Measure(state, host);
}
BENCHMARK(TamborelFrame)->Unit(benchmark::kMillisecond)->Iterations(kFrames);

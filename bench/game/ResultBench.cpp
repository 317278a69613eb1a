#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/host/Host.h"
#include "engine/scene/World.h"
#include "game/app/SceneManager.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/inventory/Counter.h"
#include "game/result/ResultSceneController.h"

using namespace game;

// The processor time of all frames from the end of a play to the first one of its result: leaving the field, loading
// the scene, storing and paying. Wanted: less than 100 ms.
static void FromAPlayToItsResult(benchmark::State& state) {
    for (auto _ : state) {
        engine::Host host({.headless = true, .scene = "ScenesManager", .settings = {{"song", "william-tell"}}});
        while (!engine::TheWorld().FindAny<GamePlayCore>()) host.Step();
        host.RunFor(3);
        GamePlayCore::Instance().isAutoPlay = true;
        GamePlayCore::Instance().StartGame();
        host.RunFor(10);

        const std::clock_t begin = std::clock();
        SceneManager::OpenScene(Scenes::ResultUI);
        while (!TheCounter().isResultPaid || !ResultSceneController::Instance()->IsStarted) host.Step();
        state.SetIterationTime(static_cast<double>(std::clock() - begin) / CLOCKS_PER_SEC);
    }
}
BENCHMARK(FromAPlayToItsResult)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

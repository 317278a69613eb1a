#include <benchmark/benchmark.h>

#include "engine/host/Host.h"
#include "engine/scene/World.h"
#include "engine/time/BusyTime.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/screen/ReviveScreenUI.h"
#include "game/session/losing/screen/ReviveTileUI.h"

using namespace game;

// The longest frame from a miss through offer, video and rewind until the song has run for a second again, in
// processor time. Wanted: less than 16 ms.
static void LongestFrameOfARevive(benchmark::State& state) {
    engine::Host host(
        {.headless = true, .scene = "ScenesManager", .settings = {{"song", "william-tell"}, {"ads.seconds", "0.1"}}});
    while (!engine::TheWorld().FindAny<GamePlayCore>()) host.Step();
    host.RunFor(3);
    GamePlayCore& core = GamePlayCore::Instance();
    ReviveScreenUI& screen = *engine::TheWorld().FindAny<ReviveScreenUI>();
    core.isAutoPlay = true;
    core.StartGame();
    double longestOfAll = 0;
    for (auto _ : state) {
        host.RunFor(4);
        core.SceneController()->session->numContinue = 0;
        double longest = 0;
        const auto step = [&](const std::function<void()>& before = [] {}) {
            const double begin = engine::BusyMilliseconds();
            before();
            host.Step();
            longest = std::max(longest, engine::BusyMilliseconds() - begin);
        };
        core.isAutoPlay = false;
        while (!screen.reviveTile->Active()) step();
        step([&] { screen.OnButtonReviveAdsClicked(); });
        core.isAutoPlay = true;
        while (!core.isPlaying) step();
        for (int i = 0; i < 60; ++i) step();
        state.SetIterationTime(longest / 1000);
        longestOfAll = std::max(longestOfAll, longest);
    }
    state.counters["worst_ms"] = longestOfAll;
}
BENCHMARK(LongestFrameOfARevive)->UseManualTime()->Iterations(8)->Unit(benchmark::kMillisecond);

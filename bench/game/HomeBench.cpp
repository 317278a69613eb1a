/*
 * Starts the game without a window, waits for its home screen and then walks through the tabs,
 * step by step. The results that count are the two counters, each the longest single step in
 * processor time; the benchmark's own time covers whole tours.
 */
#include <benchmark/benchmark.h>

#include "engine/files/Preferences.h"
#include "engine/host/Host.h"
#include "engine/scene/World.h"
#include "engine/time/BusyTime.h"
#include "game/home/HomeHelpers.h"
#include "game/home/list/UGUI_Home.h"
#include "game/player/PlayerDataService.h"

using namespace game;

// The longest frame of a change of tab, in processor time. Wanted: 50 ms when a tab is first opened, 16 ms after that.
static void ChangeOfTab(benchmark::State& state) {
    engine::Host host({.headless = true, .scene = "ScenesManager"});
    PlayerDataService::Instance().SetTutorialDone(true);
    engine::ThePreferences().SetInt("song_challenge_first_open", 0);
    // Gives home at most 1,800 steps to appear. The loop also ends when they run out, hence the
    // second look below.
    for (int frame = 0; frame < 1800 && !engine::TheWorld().FindAny<UGUI_Home>(); ++frame) host.Step();
    if (!engine::TheWorld().FindAny<UGUI_Home>()) return state.SkipWithError("home did not come");
    host.RunFor(2);
    const auto tour = [&] {
        double longest = 0;
        // HOME comes last, so every tour begins where the one before it ended and makes the same
        // changes.
        for (const MergeSceneType tab : {MergeSceneType::BATTLE_MODE, MergeSceneType::LEVEL_JOURNEY,
                                         MergeSceneType::PROFILE, MergeSceneType::DISCOVERY, MergeSceneType::HOME}) {
            GoToTab(tab);
            // The costly frame may come some time after the change, so 45 are watched for each
            // tab.
            for (int frame = 0; frame < 45; ++frame) {
                const double begin = engine::BusyMilliseconds();
                host.Step();
                longest = std::max(longest, engine::BusyMilliseconds() - begin);
            }
        }
        return longest;
    };
    // Has to come before the timed loop: only the first tour meets tabs that it has not opened
    // yet.
    state.counters["first_opening_ms"] = tour();
    double longest = 0;
    for (auto _ : state) longest = std::max(longest, tour());
    state.counters["longest_frame_ms"] = longest;
}
BENCHMARK(ChangeOfTab)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

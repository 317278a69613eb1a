#include <benchmark/benchmark.h>

#include "engine/draw/Drawing.h"
#include "engine/host/Host.h"
#include "engine/scene/World.h"
#include "engine/time/BusyTime.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/themes/shop/ThemeShop.h"

using namespace game;

// From the tap on a card until its built-in theme is worn. Wanted: under 150 ms, and no frame over 16 ms of processor
// time.
static void ChangeToACachedTheme(benchmark::State& state) {
    engine::Host host({.headless = true, .scene = "ScenesManager", .settings = {{"song", "william-tell"}}});
    if (!host.CanDraw()) return state.SkipWithError("there is nothing to draw with");
    engine::TheDrawing().eachFrame = true;  // only then pictures are decoded ahead
    while (!engine::TheWorld().FindAny<GamePlayCore>()) host.Step();
    host.RunFor(3);
    ThemeShop& shop = *engine::TheWorld().FindAny<ThemeShop>(engine::Inactive::Include);
    shop.Owner().SetActive(true);
    host.Step();
    const char* const themes[]{"THEME_01", "THEME_02", "THEME_03"};
    double longest = 0;
    std::size_t turn = 0;
    for (auto _ : state) {
        const auto timed = [&](const auto& work) {
            const double begin = engine::BusyMilliseconds();
            work();
            longest = std::max(longest, engine::BusyMilliseconds() - begin);
        };
        timed([&] { shop.StartLoadTheme(themes[turn++ % std::size(themes)]); });
        while (!shop.CanLoadTheme()) timed([&] { host.Step(); });
        timed([&] { host.Step(); });
    }
    state.counters["longest_frame_ms"] = longest;
}
BENCHMARK(ChangeToACachedTheme)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(12);

#include <benchmark/benchmark.h>

#include "engine/base/math/Random.h"
#include "engine/host/Host.h"
#include "engine/host/Memory.h"
#include "engine/scene/World.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/discovery/DiscoveryFY_Panel.h"
#include "game/discovery/search/SongSearch.h"
#include "game/home/list/MenuSearchItem.h"
#include "game/home/list/UGUI_Home.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/list/ScrollerController.h"

using namespace game;

namespace {

// The game at a returning player's home list, with the rows of 3,000 songs at hand.
struct AtHome {
    AtHome() {
        PlayerDataService::Instance().SetTutorialDone(true);
        while (!engine::TheWorld().FindAny<UGUI_Home>()) host.Step();
        host.RunFor(3);
        list = engine::TheWorld().FindAny<UGUI_Home>()->Owner().GetBelow<ScrollerController>();
        for (std::size_t i = 0; i < 3000; ++i) songs.push_back(CatalogueSongs()[i % CatalogueSongs().size()]);
    }
    engine::Host host{{.headless = true, .scene = "ScenesManager"}};
    ScrollerController* list = nullptr;
    SongList songs;
};

std::string RandomWords(int count) {
    std::string words;
    while (count-- > 0) {
        for (int letters = engine::TheRandom().Int(3, 9); letters > 0; --letters)
            words += static_cast<char>(engine::TheRandom().Int('a', 'z' + 1));
        words += ' ';
    }
    return words;
}

// Five words a song, for name and artist. Random letters share fewer suffixes than a language does.
std::vector<std::string> TenThousandNames() {
    engine::TheRandom().Seed(1);
    std::vector<std::string> names(10'000);
    std::ranges::generate(names, [] { return RandomWords(5); });
    return names;
}

SuffixIndex IndexOf(const std::vector<std::string>& names) {
    SuffixIndex index(1);
    for (std::uint32_t record = 0; const std::string& name : names) index.AddWords(name, record++);
    return index;
}

}  // namespace

// Wanted: less than 10 ms.
static void BuildAListOf3000Songs(benchmark::State& state) {
    AtHome home;
    for (auto _ : state) home.list->SetData(SongRowsOf(home.songs), false);
}
BENCHMARK(BuildAListOf3000Songs)->Unit(benchmark::kMillisecond);

// A whole frame of the home screen, without drawing, while its list stands (0) or flies by. Wanted: less than 0.5 ms.
static void FlingThrough3000Songs(benchmark::State& state) {
    AtHome home;
    home.list->SetData(SongRowsOf(home.songs), false);
    engine::ScrollView& view = home.list->ScrollRect();
    for (auto _ : state) {
        view.ScrollTo({0, std::fmod(view.Scroll().y + static_cast<float>(state.range()), view.Room().y)});
        home.host.Step();
    }
    state.counters["cards"] = static_cast<double>(home.list->List().Shown().size());
}
BENCHMARK(FlingThrough3000Songs)->Arg(0)->Arg(100)->Iterations(2000)->Unit(benchmark::kMillisecond);

// The same for the rows of discovery, in which a video plays. Wanted: less than 8 ms.
static void ScrollDiscovery(benchmark::State& state) {
    AtHome home;
    engine::TheWorld().FindAny<MenuSearchItem>()->OnSearchClick();
    home.host.RunFor(3);
    engine::ScrollView& view = *engine::TheWorld().FindAny<DiscoveryFY_Panel>()->Owner().GetBelow<engine::ScrollView>();
    float time = 0;
    for (auto _ : state) {
        view.SetPart({0, 0.5f - 0.5f * std::cos(time += 0.05f)});
        home.host.Step();
    }
}
BENCHMARK(ScrollDiscovery)->Iterations(600)->Unit(benchmark::kMillisecond);

// Wanted: less than 200 ms and 50 MB.
static void Index10000Songs(benchmark::State& state) {
    const std::vector<std::string> names = TenThousandNames();
    const auto used = [] { return static_cast<double>(engine::MeasureHeap().used); };
    for (auto _ : state) {
        const double before = used();
        const SuffixIndex index = IndexOf(names);
        state.counters["MB"] = (used() - before) / 1e6;
    }
}
BENCHMARK(Index10000Songs)->Unit(benchmark::kMillisecond);

// The dearest query is a single letter. Wanted: less than 2 ms.
static void Search10000Songs(benchmark::State& state) {
    const SuffixIndex index = IndexOf(TenThousandNames());
    const std::vector<std::string> words = SongSearch::WordsOf(std::string("eat").substr(0, state.range()));
    for (auto _ : state) benchmark::DoNotOptimize(index.RetrieveAll(words, SuffixIndex::DeadEnd::Stop));
}
BENCHMARK(Search10000Songs)->Arg(1)->Arg(3)->Unit(benchmark::kMillisecond);

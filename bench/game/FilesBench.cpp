#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/base/PerRun.h"
#include "engine/files/DataFolder.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/player/PlayerDataModel.h"

using namespace game;

// What the main thread pays for saving a profile with this many songs and loading it again. Wanted: less than 5 ms.
static void SaveAndLoadProfile(benchmark::State& state) {
    std::string folder = std::filesystem::temp_directory_path() / "noctavia-XXXXXX";
    engine::TheDataFolder().Open(mkdtemp(folder.data()));
    PlayerDataModel player;
    for (int i = 1; i <= state.range(); ++i) player.UpdateSongDataScore(i, i % 4, 3, i * 10, false, "");
    for (auto _ : state) {
        GenericSaveLoad::SaveObjectToFile(player, "profile");
        benchmark::DoNotOptimize(GenericSaveLoad::LoadObjectFromFile<PlayerDataModel>("profile"));
    }
    state.counters["bytes"] = static_cast<double>(FileUtilities::LoadFile("profile")->size());
    engine::PerRunBase::EndRun();
    std::filesystem::remove_all(folder);
}
BENCHMARK(SaveAndLoadProfile)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);

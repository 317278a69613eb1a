#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/base/PerRun.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"

namespace {

// What the main thread pays for remembering one more thing, with as many remembered as after years of play.
void SavePreferences(benchmark::State& state) {
    std::string folder = std::filesystem::temp_directory_path() / "noctavia-XXXXXX";
    engine::TheDataFolder().Open(mkdtemp(folder.data()));
    engine::Preferences& preferences = engine::ThePreferences();
    for (int i = 0; i < 5000; ++i) preferences.SetInt("song_" + std::to_string(i) + "_stars", i);
    int played = 0;
    for (auto _ : state) {
        preferences.SetInt("songs_played", ++played);
        preferences.Save();
    }
    engine::PerRunBase::EndRun();
    std::filesystem::remove_all(folder);
}
BENCHMARK(SavePreferences)->Unit(benchmark::kMicrosecond);

void FindResources(benchmark::State& state) {  // all of them, as every start does
    for (auto _ : state) benchmark::DoNotOptimize(engine::Resources());
}
BENCHMARK(FindResources)->Unit(benchmark::kMillisecond);

}  // namespace

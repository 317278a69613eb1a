#include <benchmark/benchmark.h>
#include <stdlib.h>

#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "game/player/PlayerDataService.h"

using namespace game;

namespace {

// A player of 1,000 songs, saved in a folder of their own.
struct Veteran {
    Veteran() {
        engine::PerRunBase::EndRun();
        engine::TheDataFolder().Open(mkdtemp(folder.data()));
        PlayerDataService& service = PlayerDataService::Instance();
        for (int id = 1; id <= 1000; ++id) {
            service.GetPlayerData().UpdateSongDataScore(id, id % 4, 3, id * 10, false, "");
            service.AddSongPlayed(id, "");
        }
        service.ForceSave(true);
        engine::TheFileWriter().Flush();
    }
    ~Veteran() {
        engine::PerRunBase::EndRun();
        std::filesystem::remove_all(folder);
    }
    std::string folder = std::filesystem::temp_directory_path() / "noctavia-XXXXXX";
};

}  // namespace

// Wanted: read from the disk, deciphered and parsed in less than 15 ms.
static void LoadProfile(benchmark::State& state) {
    const Veteran veteran;
    PlayerDataService& service = PlayerDataService::Instance();
    for (auto _ : state) service.LoadPlayerData();
    state.counters["songs"] = service.GetPlayerData().PlayerSongCount();
}
BENCHMARK(LoadProfile)->Unit(benchmark::kMillisecond);

// What the frame pays; another thread writes the file.
static void SaveProfile(benchmark::State& state) {
    const Veteran veteran;
    for (auto _ : state) PlayerDataService::Instance().ForceSave(true);
}
BENCHMARK(SaveProfile)->Unit(benchmark::kMillisecond);

#include <benchmark/benchmark.h>

#include "game/player/PlayerDataService.h"
#include "game/songs/filters/SongFilterStrategies.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

constexpr int kSongs = 3000;

std::string Sheet() {
    std::string sheet =
        "ID\tSongName\tArtistName\tlevelUnlock\tMidi\tMp3File\tMP3Preview\tDifficulty\tgenre\tSquareImage\tCoverImage\t"
        "NoteTimeUnit\tCountry\tmultiDiff\n";
    constexpr const char* kGenres[] = {"Classical;Pop", "Pop;Dance", "EDM", "Rock"};
    for (int i = 1; i <= kSongs; ++i) {
        const std::string id = std::to_string(i), url = "https://songs.example/" + id;
        sheet += id + "\tA Song of the Night " + id + "\tTraditional\t" + std::to_string(i % 7 - 1) + "\t" + url +
                 ".mid\t" + url + ".ogg\t" + url + ".ogg\tNormal\t" + kGenres[i % 4] + "\t" + url + ".png\t" + url +
                 ".png\t249.4792\tGL\t\n";
    }
    return sheet;
}

}  // namespace

// Wanted: 3,000 songs parsed and indexed in less than 40 ms.
static void ReadSongs(benchmark::State& state) {
    const std::string sheet = Sheet();
    for (auto _ : state) benchmark::DoNotOptimize(SongMetadataManager::ParseConfigSongData(sheet));
}
BENCHMARK(ReadSongs)->Unit(benchmark::kMillisecond);

// Wanted: less than 1 ms each.
static void FilterSongs(benchmark::State& state) {
    const auto songs = SongMetadataManager::ParseConfigSongData(Sheet());
    songs->bIsUseCachedFilterList = false;
    for (auto _ : state) benchmark::DoNotOptimize(songs->GetSongListFilter2("Pop"));
}
BENCHMARK(FilterSongs)->Unit(benchmark::kMicrosecond);

static void OlderTabOfSongs(benchmark::State& state) {
    const auto songs = SongMetadataManager::ParseConfigSongData(Sheet());
    for (auto _ : state) benchmark::DoNotOptimize(songs->GetSongListFilter(SongListTabType::SONGS, -2));
}
BENCHMARK(OlderTabOfSongs)->Unit(benchmark::kMicrosecond);

static void SuggestedSongs(benchmark::State& state) {
    const SongFilterContext context{"", SongMetadataManager::ParseConfigSongData(Sheet()), {}};
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    for (int id = 1; id <= kSongs; id += 10) player.UpdateSongDataScore(id, 0, id % 4, 100, false, "");
    for (auto _ : state) benchmark::DoNotOptimize(SuggestedSongFilterStrategy().GetSongConfigs(context));
}
BENCHMARK(SuggestedSongs)->Unit(benchmark::kMicrosecond);

static void UnlockedSongs(benchmark::State& state) {
    const auto songs = SongMetadataManager::ParseConfigSongData(Sheet());
    for (auto _ : state) {
        int open = 0;
        for (const SongPtr& song : songs->records) open += SongUtilities::IsSongUnlock(*song);
        benchmark::DoNotOptimize(open);
    }
}
BENCHMARK(UnlockedSongs)->Unit(benchmark::kMicrosecond);

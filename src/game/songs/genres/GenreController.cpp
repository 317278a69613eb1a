/*
 * Answers which genres there are, in which order, and which songs belong to them. The
 * configuration is read at first use, and SortedGenre makes its list from it. Songs come from the
 * separate genre table and are kept by lower-case key. All three live in one state per run;
 * ClearGenreData drops the first two together, because the sorted list holds copies of
 * configuration entries.
 */
#include "game/songs/genres/GenreController.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/LinkConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

// The order of genres that are unknown or have no readable number, which puts them behind those
// with smaller numbers.
constexpr int kLast = 1000;

struct Genres {
    std::optional<GenreConfig> config;
    std::vector<GenreConfigInfo> sorted;
    std::map<std::string, SongList, std::less<>> songs;
};
engine::PerRun<Genres> genres;

void LogUnknown(std::string_view genre) { LogV2::LogError("Could not found this genre name: " + std::string(genre)); }

}  // namespace

// With "10|5" position 0 gives 10 and position 1 gives 5. With "20" both give 20, since a missing
// or unreadable second number falls back to the first. Empty parts are dropped before counting, so
// "|5" has 5 as its first number.
int GenreConfigInfo::GetOrder(int pos) const {
    const std::vector<std::string> pieces = engine::Split(order, "|", engine::EmptyParts::Drop);
    const auto at = [&](std::size_t i) {
        return i < pieces.size() ? engine::ParseNumber<int>(pieces[i]) : std::nullopt;
    };
    if (pos == 1 && at(1)) return *at(1);
    return at(0).value_or(kLast);
}

std::string GenreConfig::GenreSongUrl() { return OnServer("Noctavia_SongData_genre.txt"); }

const GenreConfig& GenreController::CurrentGenreConfig() {
    if (!genres->config)
        genres->config = ReadSection<GenreConfig>(ConfigManager::Instance().GameConfigsFrb().genreConfig);
    return *genres->config;
}
// References and pointers from CurrentGenreConfig and GetGenreConfigInfo end here, and so do
// references to entries of SortedGenre; take them anew afterwards.
void GenreController::ClearGenreData() {
    genres->config.reset();
    genres->sorted.clear();
}

std::vector<std::string> GenreController::GetActiveGenre() {
    std::vector<std::string> keys;
    for (const GenreConfigInfo& info : CurrentGenreConfig().genreInfos) keys.push_back(info.genre);
    // These keys stand in only when the configuration lists no genre at all.
    if (keys.empty()) return {"blue", "dance", "edm", "hiphop", "jazz", "pop", "rnb", "rock"};
    return keys;
}
const GenreConfigInfo* GenreController::GetGenreConfigInfo(std::string_view genre) {
    const std::vector<GenreConfigInfo>& infos = CurrentGenreConfig().genreInfos;
    // The key must match exactly, upper and lower case included.
    const auto found = std::ranges::find(infos, genre, &GenreConfigInfo::genre);
    return found == infos.end() ? nullptr : &*found;
}
int GenreController::GetGenreOrder(std::string_view genreName) {
    if (const GenreConfigInfo* info = GetGenreConfigInfo(genreName)) return info->GetOrder(0);
    LogUnknown(genreName);
    return kLast;
}

const std::vector<GenreConfigInfo>& GenreController::SortedGenre() {
    constexpr std::string_view kNoGenres[] = {"favorite", "battleonline", "history", "get3crown"};
    std::vector<GenreConfigInfo>& sorted = genres->sorted;
    // An empty list is not taken as a result, so it is built again at each call until there is
    // something in it.
    if (!sorted.empty()) return sorted;
    for (const std::string& key : GetActiveGenre()) {
        // Of entries with the same key only the first is kept, and keys in kNoGenres are left out.
        const bool isKnown = std::ranges::find(sorted, key, &GenreConfigInfo::genre) != sorted.end();
        if (isKnown || std::ranges::find(kNoGenres, key) != std::end(kNoGenres)) continue;
        if (const GenreConfigInfo* info = GetGenreConfigInfo(key)) sorted.push_back(*info);
        else LogUnknown(key);
    }
    // Genres of equal order keep their order from the configuration.
    std::ranges::stable_sort(sorted, {}, [](const GenreConfigInfo& info) { return info.GetOrder(0); });
    return sorted;
}

const SongList* GenreController::GetAndCacheSongsByGenre(std::string_view genre) {
    // "Pop" and "pop" share one entry.
    const std::string key = engine::ToLower(genre);
    if (const auto known = genres->songs.find(key); known != genres->songs.end()) return &known->second;
    const auto& table = ConfigManager::Instance().configGenreSong();
    // Nothing is stored without a table, so a later call can still succeed.
    if (!table) return nullptr;
    SongList songs = table->GetSongsByGenre(key);
    // The place is written into the song itself and counts from 1.
    for (std::size_t i = 0; i < songs.size(); ++i) songs[i]->indexInList = static_cast<int>(i) + 1;
    // Adding other genres to a std::map does not move this entry, so pointers handed out earlier
    // stay valid.
    return &(genres->songs[key] = std::move(songs));
}

}  // namespace game

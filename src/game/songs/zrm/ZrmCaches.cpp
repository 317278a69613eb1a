// The songs that only the content service knows, kept for use without a network.
#include "engine/files/DataFolder.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/content/CacheSongService.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {
namespace {

constexpr const char* CACHE_SEARCH_SONG = "cache_search_song";
constexpr const char* CACHE_DISCOVERY_SONG = "cache_discovery_song";
constexpr double kSavePeriod = 10;  // seconds

// What this run has found already stays. A file that makes no sense is set aside.
template <class Map>
void ReadInto(Map& cache, const char* file) {
    const std::optional<std::string> bytes = engine::TheDataFolder().Read(file);
    if (!bytes) return;
    if (bytes->empty()) return LogV2::LogError(std::string("data null: ") + file);
    Map stored;
    if (!engine::ReadJson(stored, FileUtilities::DecodeData(*bytes), engine::kReplacingJson).empty()) {
        engine::TheDataFolder().SetAside(file);
        return;
    }
    for (auto& [key, value] : stored) {
        if (!cache.Has(key) && value != std::remove_reference_t<decltype(value)>()) cache.Add(key, std::move(value));
    }
}

engine::Task<> SaveRegularly() {
    while (true) {
        co_await engine::RealSeconds(kSavePeriod);
        ZrmHelper::Instance().SaveCacheSearch();
    }
}

SongPtr InSongTable(int songId, std::string_view zrmId) {
    const auto& songs = ConfigManager::Instance().configSongData();
    return songs && (songId > 0 || !zrmId.empty()) ? songs->GetSongDataItemById(songId, zrmId) : nullptr;
}

}  // namespace

void ZrmHelper::LoadCacheSearch() {
    ReadInto(cacheSearchSong, CACHE_SEARCH_SONG);
    ReadInto(cacheDiscovery_, CACHE_DISCOVERY_SONG);
    if (!std::exchange(isSavingRegularly_, true)) SaveRegularly();
}

void ZrmHelper::SaveCacheSearch() {
    GetCacheSongData().SaveData();
    if ((!needSaveSearch_ && !needSaveDiscovery_) || AnalyticsHelper::IsInGameplay()) return;
    engine::DataFolder& folder = engine::TheDataFolder();
    if (std::exchange(needSaveSearch_, false)) {
        folder.Write(CACHE_SEARCH_SONG, FileUtilities::EncodeData(engine::WriteJson(cacheSearchSong)));
    }
    if (std::exchange(needSaveDiscovery_, false))
        folder.Write(CACHE_DISCOVERY_SONG, engine::WriteJson(cacheDiscovery_));
}

void ZrmHelper::CheckSongSearchForCache(const SongList& songs) {
    for (const SongPtr& song : songs) {
        if (InSongTable(song->id, song->zrmID)) continue;
        cacheSearchSong[song->GetCorrectSongId()] = song;
        needSaveSearch_ = true;
    }
}

void ZrmHelper::CheckSongSearchDiscovery(const SongList& songs, Text keyword) {
    CheckSongSearchForCache(songs);
    std::vector<std::string>& ids = cacheDiscovery_[keyword];
    for (const SongPtr& song : songs) {
        if (std::ranges::count(ids, song->GetCorrectSongId()) > 0) continue;
        ids.push_back(song->GetCorrectSongId());
        needSaveDiscovery_ = true;
    }
}

SongPtr ZrmHelper::GetSongDataFromCache(int songId, std::string_view zrmId) const {
    if (SongPtr song = InSongTable(songId, zrmId)) return song;
    for (const auto& [key, song] : cacheSearchSong) {
        if ((songId > 0 && key == std::to_string(songId)) || (!zrmId.empty() && song->zrmID == zrmId)) return song;
    }
    return nullptr;
}

SongPtr ZrmHelper::GetSongDataFromSimple(const ConfigSongDataSimple& simple) const {
    return cacheSearchSong.Or(simple.ID < 1 ? simple.zrmId : std::to_string(simple.ID), nullptr);
}

SongList ZrmHelper::GetSongsForDiscovery(Text keyword) {
    std::vector<std::string>* ids = cacheDiscovery_.Find(keyword);
    if (!ids) return {};
    needSaveDiscovery_ |= std::erase_if(*ids, [this](Text id) { return !cacheSearchSong.Has(id); }) > 0;
    SongList songs;
    for (Text id : *ids) songs.push_back(cacheSearchSong.At(id));
    return songs;
}

}  // namespace game

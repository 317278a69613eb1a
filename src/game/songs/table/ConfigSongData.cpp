#include "game/songs/table/ConfigSongData.h"

#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/songs/rows/SongDataItemDTO.h"
#include "game/songs/rows/SongRows.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/ui/helpers/StringExtensions.h"

namespace game {
namespace {

constexpr int kRowsPerFrame = 65;

}  // namespace

bool ConfigSongData::ManualParseDataSequence(const std::vector<SongDataItemDTO>& dataList) {
    records.reserve(records.size() + dataList.size());
    for (const SongDataItemDTO& row : dataList) records.push_back(ReadSong(row));
    OnDataLoaded();
    FilterOutSubSongs();
    return !records.empty();
}

engine::Task<bool> ConfigSongData::ManualParseDataSequence(std::string localData) {
    const std::shared_ptr<ConfigSongData> me = shared_from_this();
    const std::vector<std::string> lines = StringExtensions::GetLines(localData, true);
    for (std::size_t i = 1; i < lines.size(); ++i) {
        records.push_back(ReadSong(lines[i]));
        if (i % kRowsPerFrame == 0) co_await engine::NextFrame();
    }
    OnDataLoaded();
    co_await engine::NextFrame();
    FindPopularSongs();
    FilterOutSubSongs();
    co_await engine::NextFrame();
    co_return !records.empty();
}

void ConfigSongData::ManualParseFromString(std::string_view localData) {
    const std::vector<std::string> lines = StringExtensions::GetLines(localData, true);
    for (std::size_t i = 1; i < lines.size(); ++i) {
        if (SongPtr song = ReadSong(lines[i]); song->id != 0) records.push_back(std::move(song));
    }
    OnDataLoaded();
}

void ConfigSongData::SetData(const SongList& data) {
    records.insert(records.end(), data.begin(), data.end());
    OnDataLoaded();
    FindPopularSongs();
}

void ConfigSongData::FindPopularSongs() {
    positions = Where([](ConfigSongDataItem& song) { return song.popularPos < kNotPopular; });
    std::ranges::stable_sort(positions, {}, [](const SongPtr& song) { return song->popularPos; });
}

SongPtr ConfigSongData::GetSongDataItemById(int id, std::string_view zrmid) const {
    if (id > 0) return GetSongDataItemById(id);
    const auto found = std::ranges::find_if(records, [&](const SongPtr& song) { return song->zrmID == zrmid; });
    return found == records.end() ? nullptr : *found;
}
SongPtr ConfigSongData::GetSongDataItemById(std::string_view songId) const {
    const auto found = std::ranges::find_if(records, [&](const SongPtr& song) { return song->IdToString() == songId; });
    return found == records.end() ? nullptr : *found;
}
void ConfigSongData::RemoveFromIndex(const ConfigSongDataItem* song) {
    if (!song) return;
    const int id = song->id;
    RemoveSong(records, *song);
    if (id > 0) DeleteRecordByIndex("id", id);
}

void ConfigSongData::SummarySongID() { ConfigManager::Instance().Summary().Register(mSongType, records); }

void ConfigSongData::FixWrongData() {
    for (const SongPtr& song : records) {
        song->urlNoteData = engine::Trim(song->urlNoteData);
        song->urlAudioFile = engine::Trim(song->urlAudioFile);
    }
}

void ConfigSongData::FilterCountry() {
    const auto& place = GeoLocationManager::Instance().CountryCode;
    const std::string code = place ? engine::ToUpper(place->countryCode) : "GL";
    const auto away = std::ranges::stable_partition(
        records, [&](const SongPtr& song) { return song->country == "GL" || song->IsCountrySupport(code); });
    ConfigManager::Instance().listSongsofOtherCountry.assign(away.begin(), away.end());
    records.erase(away.begin(), away.end());
}

void ConfigSongData::FilterOutTutorialSongs() {
    std::erase_if(records, [](const SongPtr& song) {
        return engine::ToLower(song->songName).find("tutorial") != std::string::npos;
    });
}

void ConfigSongData::FilterOutSubSongs() {
    if (!Singleton::FeatureConfig().MultiDifficultyConfig.IsEnabled()) return;
    std::unordered_map<std::string_view, SongPtr> byId;  // the first with each id
    for (const SongPtr& song : records) byId.try_emplace(song->IdToString(), song);
    std::unordered_set<ConfigSongDataItem*> taken;
    for (const SongPtr& song : records) {
        if (song->SubSongIDs().empty() || taken.contains(song.get())) continue;  // a variant has none of its own
        if (!song->SubSongs) song->SubSongs = std::make_shared<SongList>();
        for (const std::string& id : song->SubSongIDs()) {
            const auto found = byId.find(id);
            if (found == byId.end() || found->second == song || !taken.insert(found->second.get()).second) continue;
            found->second->IsSubSong = true;
            found->second->ParentSong = song;
            // Another table may have linked it before.
            if (!ContainsSong(*song->SubSongs, *found->second)) song->SubSongs->push_back(found->second);
        }
    }
    std::erase_if(records, [&](const SongPtr& song) { return taken.contains(song.get()); });
}

}  // namespace game

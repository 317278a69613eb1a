#include "game/songs/summary/ConfigSongDataSummary.h"

#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

ConfigSongDataSimple::ConfigSongDataSimple(const ConfigSongDataItem& song, SongConfigType table)
    : ID(song.id),
      songName(song.songName),
      singerName(song.singerName),
      genre(engine::ToLower(song.genre)),
      songUnlockType(song.Types_S()),
      songConfigType(table),
      singerID(song.artistId),
      zrmId(song.zrmID),
      countryCode(song.country) {}

void ConfigSongDataSummary::Register(SongConfigType type, const SongList& songs) {
    CleanSongType(type);
    std::vector<int>& ids = TotalIDConfig[type];
    for (const SongPtr& song : songs) {
        if (listSongDataSimple.Has(song->id)) continue;
        listSongDataSimple.Add(song->id, ConfigSongDataSimple(*song, type));
        ids.push_back(song->id);
    }
}
void ConfigSongDataSummary::CleanSongType(SongConfigType type) {
    const auto found = TotalIDConfig.find(type);
    if (found == TotalIDConfig.end()) return;
    LogV2::Log("Remove count = " + std::to_string(found->second.size()));
    for (const int id : found->second) listSongDataSimple.Remove(id);
    TotalIDConfig.erase(found);
}
void ConfigSongDataSummary::ClearData() {
    listSongDataSimple.clear();
    TotalIDConfig.clear();
}

SongPtr ConfigSongDataSummary::GetSongDataItem(int id) const {
    const ConfigSongDataSimple* known = listSongDataSimple.Find(id);
    if (!known) return nullptr;
    const ConfigManager& config = ConfigManager::Instance();
    const auto in = [id](const SongTables::Table& table) { return table ? table->GetSongDataItemById(id) : nullptr; };
    switch (known->songConfigType) {
        case SongConfigType::Main: return in(config.configSongData());
        case SongConfigType::Genre: return in(config.configGenreSong());
        case SongConfigType::Online: return in(config.configOnlineSong());
        case SongConfigType::SongShard: return in(config.configSongShard());
        default: break;
    }
    const char* kind = engine::TypeOf<SongConfigType>().Name(static_cast<int>(known->songConfigType));
    LogV2::LogError("SongConfigType is not define: " + std::string(kind ? kind : "?"));
    return nullptr;
}

bool ConfigSongDataSummary::isSongAvailable(int id) const {
    const ConfigSongDataSimple* known = listSongDataSimple.Find(id);
    if (!known) return false;
    const auto& packs = ConfigManager::Instance().configSongPack;
    return !IsOfPack(known->songUnlockType) || !packs || packs->GetPackContanSongId(std::to_string(id));
}
bool ConfigSongDataSummary::CheckSonglistAvailable(const std::vector<int>& ids) const {
    return !ids.empty() && std::ranges::all_of(ids, [this](int id) { return GetSongDataItem(id) != nullptr; });
}
SongList ConfigSongDataSummary::ListSongDataByGenre(std::string_view genre, SongConfigType type) const {
    SongList songs;
    for (const auto& [id, known] : listSongDataSimple) {
        if (known.genre != genre || (type != SongConfigType::None && known.songConfigType != type)) continue;
        if (SongPtr song = GetSongDataItem(id)) songs.push_back(std::move(song));
    }
    return songs;
}
void ConfigSongDataSummary::SetIgnoreZrm(const std::vector<int>& ids) {
    for (const int id : ids) {
        if (ConfigSongDataSimple* known = listSongDataSimple.Find(id)) known->ignoreZrm = true;
    }
}
bool ConfigSongDataSummary::IsUsingZrm(int id) const {
    const ConfigSongDataSimple* known = listSongDataSimple.Find(id);
    return !known || !known->ignoreZrm;
}
void ConfigSongDataSummary::RemoveSongFromMainList(int songId) {
    listSongDataSimple.Remove(songId);
    const auto main = TotalIDConfig.find(SongConfigType::Main);
    if (main != TotalIDConfig.end()) std::erase(main->second, songId);
}

}  // namespace game

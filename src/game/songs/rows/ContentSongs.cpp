#include "game/songs/rows/ContentSongs.h"

#include "engine/base/OrderedMap.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/content/SongData.h"
#include "game/kit/utilities/Contains.h"
#include "game/songs/covers/SongCovers.h"
#include "game/songs/rows/SongRows.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/KwdConfig.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr const char* RECOMMEND_PLAYLIST_KEY = "reco_playlist_global_v1";
constexpr const char* SONG_CONTENT_ID = "id";

using Parameters = engine::OrderedMap<std::string, std::string>;

Parameters ParametersOf(const SongData& data) {
    Parameters parameters;
    for (const auto& one : data.song_params) {
        if (one && !parameters.Has(one->key)) parameters.Add(one->key, one->value);
    }
    return parameters;
}

SongPtr FindInMainTable(const SongData& data, const Parameters& parameters) {
    const auto& songs = ConfigManager::Instance().configSongData();
    const int id = engine::ParseNumber<int>(parameters.Or(SONG_CONTENT_ID, "")).value_or(0);
    return songs ? songs->GetSongDataItemById(id, data.id) : nullptr;
}

SongPtr Make(const SongData& data, const Parameters& parameters) {
    auto song = std::make_shared<ConfigSongDataItem>();
    std::vector<std::string> cells;
    for (const auto& [key, value] : parameters) cells.push_back(value);
    ReadSong(*song, cells);
    song->zrmID = data.id;
    song->songName = data.name;
    std::vector<std::string> artists;
    for (const SongData::Artist& artist : data.artists) artists.push_back(artist.name);
    song->singerName = (data.version == "Original" ? "" : "Original By ") + engine::Join(artists, ", ");
    return song;
}

// The game's own ids of the song's artists.
std::string ArtistIds(const SongData& data) {
    const auto& table = ConfigManager::Instance().configArtistDiscovery;
    if (!table) return "";
    std::vector<std::string> ids;
    for (const auto& artist : table->records) {
        if (Contains(data.artists, artist->zrmId, &SongData::Artist::id)) ids.push_back(artist->id);
    }
    return engine::Join(ids, ",");
}

// Players may be shown which recordings are whole and which are cut.
void SayLength(ConfigSongDataItem& song, const SongData& data) {
    const KwdConfig& config = KwdConfig::GetCurrentConfig();
    if (!config.enable) return;
    const bool isFull = data.length == "Full";
    if (!engine::SameInAnyCase(config.songLengthToDisplay, isFull ? "full" : "short")) return;
    song.songName += " " + LocalizationData::Get(isFull ? "(Full Version)" : "(Short Version)");
}

}  // namespace

SongPtr ConvertFromZrmData(const SongData& data) {
    const Parameters parameters = ParametersOf(data);
    SongPtr song = FindInMainTable(data, parameters);
    const bool isNew = !song;
    if (isNew) {
        song = Make(data, parameters);
        song->artistId = ArtistIds(data);
        SayLength(*song, data);
    }
    if (!data.genres.empty()) song->genre = data.genres.front();
    song->reco_playlist_global_v1 = parameters.Or(RECOMMEND_PLAYLIST_KEY, "");
    if (isNew && !ZrmHelper::Instance().UseKwd) CheckValidSongCover(*song, song->genre);
    return song;
}

SongPtr ConvertFromZrmDataForGenre(const SongData& data, const std::string& genre) {
    const Parameters parameters = ParametersOf(data);
    SongPtr song = FindInMainTable(data, parameters);
    if (!song) song = Make(data, parameters);
    song->genre = genre;
    song->reco_playlist_global_v1 = parameters.Or(RECOMMEND_PLAYLIST_KEY, "");
    if (!ZrmHelper::Instance().UseKwd) CheckValidSongCover(*song, genre);
    return song;
}

}  // namespace game

#include "game/songs/table/BuiltInSongs.h"

#include "engine/files/Resources.h"
#include "game/config/ConfigManager.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

std::string_view NameOfFile(std::string_view url) {
    url.remove_prefix(url.rfind('/') + 1);
    return url.substr(0, url.rfind('.'));
}

}  // namespace

ConfigSongData& BuiltInSongs() {
    ConfigManager& tables = ConfigManager::Instance();
    if (!tables.configSongData()) {
        const auto sheet = engine::TheResources().Read("song-metadata", ".tsv");
        const auto songs = SongMetadataManager::ParseConfigSongData(sheet.value_or(""));
        tables.SetConfigSongData(songs ? songs : std::make_shared<ConfigSongData>());
    }
    return *tables.configSongData();
}

std::shared_ptr<ConfigSongDataItem> FindBuiltInSong(std::string_view name) {
    for (const SongPtr& song : BuiltInSongs().records) {
        for (const SongPtr& variant : song->GetAllDifficulties()) {
            if (NameOfFile(variant->urlNoteData) == name) return variant;
        }
    }
    return nullptr;
}

}  // namespace game

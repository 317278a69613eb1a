#include "game/discovery/older/ShardSongs.h"

#include "game/config/ConfigManager.h"
#include "game/songlists/Catalogue.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

SongList ShardSongs() {
    constexpr std::size_t kCount = 7;
    if (const auto& table = ConfigManager::Instance().configSongShard()) return table->records;
    SongList songs;
    const SongList& all = CatalogueSongs();
    for (auto song = all.rbegin(); song != all.rend() && songs.size() < kCount; ++song) {
        const bool isVersion = std::ranges::count(songs, (*song)->songName, &ConfigSongDataItem::songName) > 0;
        if ((*song)->levelUnlock < 0 && !isVersion) songs.push_back(*song);
    }
    return songs;
}

}  // namespace game

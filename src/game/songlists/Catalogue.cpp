#include "game/songlists/Catalogue.h"

#include "game/config/ConfigManager.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

using namespace engine;

const SongList& CatalogueSongs() {
    static const SongList kNone;
    const auto& table = ConfigManager::Instance().configSongData();
    return table ? table->records : kNone;
}

SongPtr CatalogueSong(int id) {
    const auto& table = ConfigManager::Instance().configSongData();
    return table ? table->GetSongDataItemById(id) : nullptr;
}

SongList LockedSongs() {
    SongList locked = CatalogueSongs();
    std::erase_if(locked, [](const SongPtr& song) { return SongUtilities::IsSongUnlock(*song); });
    return locked;
}

bool IsListed(int id) {
    return std::ranges::any_of(CatalogueSongs(), [id](const SongPtr& song) { return song->id == id; });
}

}  // namespace game

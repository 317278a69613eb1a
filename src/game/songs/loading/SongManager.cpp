/*
 * Loads the main song list and the albums, each as one task that callers share. For songs, the
 * ordered list comes first, because its ids are what the metadata is asked for. Both are merged
 * into one table, which is set in the ConfigManager and then announced on the message bus. The
 * handler that fetches videos hears that announcement as well.
 */
#include "game/songs/loading/SongManager.h"

#include "engine/base/PerRun.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/loading/TheNewSongListManager.h"
#include "game/songs/packs/AlbumManager.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

struct Loads {
    engine::Task<bool> songs, albums;
    MessageBus::Handler videos;  // fetches the videos of each new list of songs
};
engine::PerRun<Loads> loads;

void FetchVideosWithEveryList() {
    // The stored handler also marks that the subscription is made, so repeated loads do not fetch
    // the videos several times per list.
    if (loads->videos) return;
    loads->videos = [](const Message& message) {
        // The table is looked up when the message comes, so each announcement works on the list in
        // place at that moment.
        if (const auto& songs = ConfigManager::Instance().configSongData()) songs->DownloadVideoSongData(message);
    };
    MessageBus::Instance().Subscribe(MessageBusType::SongListChanged, loads->videos);
}

// The ordered list says which songs there are, in which order and from which level; the other sheet all the rest.
SongList Merge(const CompactSongList& order, const ConfigSongData& all) {
    SongList songs;
    for (const CompactSongItem& item : order) {
        const SongPtr song = all.GetSongDataItemById(item.ID);
        // An id that the metadata lacks is left out; with 4, 9, 2 listed and 9 missing, the result
        // is 4, 2.
        if (!song) continue;
        // This changes the song object of the table itself, not a copy.
        song->levelUnlock = item.LevelUnlock;
        songs.push_back(song);
    }
    return songs;
}

engine::Task<bool> LoadSongs() {
    const CompactSongList order = co_await TheNewSongListManager::LoadSongList();
    std::vector<int> listed;
    for (const CompactSongItem& item : order) listed.push_back(item.ID);
    const std::shared_ptr<ConfigSongData> songs = co_await SongMetadataManager::LoadSongMetadata(listed);
    const SongList merged = songs ? Merge(order, *songs) : SongList();
    // Leaving here keeps the table that was set before, and nothing is announced.
    if (merged.empty()) {
        LogV2::LogError("there are no songs to be had", true);
        co_return false;
    }
    // merged is a list of its own, so emptying the table does not empty it. Afterwards the table
    // holds just the listed songs, in their order.
    songs->Clear();
    songs->SetData(merged);
    ConfigManager::Instance().SetConfigSongData(songs);
    // Subscribing comes before the announcement so that the first list gets its videos too, and
    // the table is set before both because the handler reads it.
    FetchVideosWithEveryList();
    MessageBus::Announce({MessageBusType::SongListChanged, {}});
    co_return true;
}

engine::Task<bool> Join(engine::Task<bool>& running, engine::Task<bool> (*load)()) {
    // Calls during a load get the running task; a call after it has ended, well or not, starts a
    // new one.
    if (!running || running.Done()) running = load();
    return running;
}

}  // namespace

engine::Task<bool> SongManager::LoadMainSongList() { return Join(loads->songs, &LoadSongs); }
engine::Task<bool> SongManager::LoadAlbum() { return Join(loads->albums, &AlbumManager::LoadAlbum); }

}  // namespace game

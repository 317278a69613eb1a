#pragma once
#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

enum class PreDownloadState : int { EMPTY = 0, DOWNLOADING = 1, DOWNLOADED_SONG = 2, DOWNLOADED_MIDI = 3, DONE = 4 };

// The data of the message DonePredownloadSong.
struct PreDownloadNews {
    std::string songId;
    PreDownloadState state = PreDownloadState::EMPTY;
};

// Knows which of a song's two files are on the device, and fetches the others ahead of its play.
class PreDownloadSongManager : public SingletonOf<PreDownloadSongManager> {
public:
    PreDownloadState CheckSongState(const ConfigSongDataItem& song);  // looks once a run
    void UpdateSongState(const ConfigSongDataItem& song, PreDownloadState state) {
        status[song.GetCorrectSongId()] = state;
    }
    bool IsDownloading(const std::string& id) const;
    // Announces its start and its end, and tells the player of a failure.
    engine::Task<> DownloadSong(std::shared_ptr<ConfigSongDataItem> song);

private:
    void Announce(const ConfigSongDataItem& song, PreDownloadState state);
    std::map<std::string, PreDownloadState> status;
};

}  // namespace game

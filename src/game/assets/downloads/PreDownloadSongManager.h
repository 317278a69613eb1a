#pragma once
#include "game/kit/singletons/SingletonOf.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

enum class PreDownloadState : int { DONE = 4 };

// Knows which songs need not be fetched ahead of their play.
struct PreDownloadSongManager : SingletonOf<PreDownloadSongManager> {
    void UpdateSongState(const ConfigSongDataItem& song, PreDownloadState state) { states[song.id] = state; }
    std::map<int, PreDownloadState> states;
};

}  // namespace game

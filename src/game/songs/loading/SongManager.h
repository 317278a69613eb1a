#pragma once
#include "engine/time/Task.h"

namespace game {

// Fills the game's song tables. Those who ask while that is going on share its end.
struct SongManager {
    // The main songs in their order. False when there were none to be had; then nothing has changed.
    static engine::Task<bool> LoadMainSongList();
    static engine::Task<bool> LoadAlbum();
};

}  // namespace game

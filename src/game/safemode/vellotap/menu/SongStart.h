#pragma once
#include "engine/time/Task.h"
#include "game/safemode/vellotap/data/SongListManager.h"

namespace game::vellotap {

// Fetches a song's recording and chart behind the loading screen, and opens its play. Only then does it count as
// played. When either cannot be had the player stays where they are, and a toast says so. Another song that is started
// meanwhile, or the way to another scene, takes its place.
engine::Task<bool> StartSong(SongRef song);

// What the play buttons of all screens do first.
void PressPlay();

// Whether the song opens only after a video: one that has been played needs none.
bool NeedsVideo(const SongData& song);

}  // namespace game::vellotap

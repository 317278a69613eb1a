#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// Short ways into the main song table, which may not be loaded yet.
const SongList& CatalogueSongs();  // in the order they are offered
SongPtr CatalogueSong(int id);     // also harder versions; null when there is none
SongList LockedSongs();
bool IsListed(int id);  // whether CatalogueSongs has it

}  // namespace game

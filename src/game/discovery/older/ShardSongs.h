#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The songs that shards open: those of their own table or, without one, the last locked ones of the catalogue.
SongList ShardSongs();

}  // namespace game

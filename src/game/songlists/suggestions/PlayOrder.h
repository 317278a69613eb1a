#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The songs as they want to be played. The first one in reach is what "Play" on home and "Next" after a result start:
//
//  1. the player's own songs that were never played, the one won last first
//  2. songs that only ask for a level, and were never played
//  3. all others that are open, and then the locked ones
//
// Open songs of a kind stand by their last play, the oldest first, so that each has its turn.
SongList InPlayOrder(const SongList& songs);

// Without a network only songs whose files are on the phone can be played. All stay where none is.
SongList InReach(SongList songs);
SongPtr FirstInReach(const SongList& songs);  // null for no songs

// When the player last played each song, as far as that is remembered.
class LastPlays {
public:
    LastPlays();
    std::int64_t Of(const ConfigSongDataItem& song) const;  // in any version. 0: never, or too long ago

private:
    std::unordered_map<std::string, std::int64_t> times_;  // by songs as saves know them
};

}  // namespace game

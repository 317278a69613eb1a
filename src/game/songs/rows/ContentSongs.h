#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

struct SongData;

// Songs of the music content service as the game's own. One that the main table has is that very song, brought up to
// date; any other is a new one.
SongPtr ConvertFromZrmData(const SongData& zrmSongData);
// A song that was found by a genre gets that genre, whatever the service says.
SongPtr ConvertFromZrmDataForGenre(const SongData& zrmSongData, const std::string& genre);

}  // namespace game

#pragma once
// Songs as the sheets write them.
#include "game/songs/ConfigSongDataItem.h"

namespace game {

struct SongDataItemDTO;

SongPtr ReadSong(const SongDataItemDTO& row);
// A line of the older sheet, whose cells are known by their place.
SongPtr ReadSong(std::string_view line);
void ReadSong(ConfigSongDataItem& song, const std::vector<std::string>& cells);

}  // namespace game

#pragma once
#include <string>

namespace game {

struct ConfigSongDataItem;

// A song's name as the player reads it: Japanese songs have their own titles in Japanese. Scripts, records and
// analytics know a song by its songName, in every language.
std::string TitleOf(const ConfigSongDataItem& song);

}  // namespace game

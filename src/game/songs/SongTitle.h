#pragma once
#include <string>

namespace game {

struct ConfigSongDataItem;
struct ConfigSongPackItem;

// A song's name as the player reads it: Japanese songs have their own titles in Japanese. Scripts, records and
// analytics know a song by its songName, in every language.
std::string TitleOf(const ConfigSongDataItem& song);
// Likewise who wrote it: a name, "Traditional", or "Original by" and a name.
std::string ArtistOf(const ConfigSongDataItem& song);

// Likewise the name of an album and the line below it.
std::string TitleOf(const ConfigSongPackItem& album);
std::string DescriptionOf(const ConfigSongPackItem& album);

}  // namespace game

#pragma once
#include <string>

namespace game {

struct ConfigSongDataItem;
struct ConfigSongPackItem;

// A song's name as the player reads it: "Ode to Joy" is "Ode an die Freude" in German. Scripts, records and analytics
// know a song by its songName, in every language.
std::string TitleOf(const ConfigSongDataItem& song);
std::string TitleNamed(const std::string& songName);  // for songs that are not the catalogue's
// Who wrote the song, in the player's language: a name, "Traditional", or "Original by" and a name.
std::string ArtistOf(const ConfigSongDataItem& song);
std::string ArtistNamed(const std::string& name);

// The name of an album and the line below it, in the player's language.
std::string TitleOf(const ConfigSongPackItem& album);
std::string DescriptionOf(const ConfigSongPackItem& album);

}  // namespace game

#include "game/songs/SongTitle.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/ui/LocalizationData.h"

std::string game::TitleOf(const ConfigSongDataItem& song) {
    return LocalizationData::Get("songTitle." + song.songName, song.songName);
}
std::string game::TitleOf(const ConfigSongPackItem& album) {
    return LocalizationData::Get("albumTitle." + album.albumName, album.albumName);
}
std::string game::DescriptionOf(const ConfigSongPackItem& album) {
    return album.description.empty() ? "" : LocalizationData::Get("albumText." + album.albumName, album.description);
}

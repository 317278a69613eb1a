#include "game/songs/SongTitle.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/LocalizationData.h"

std::string game::TitleOf(const ConfigSongDataItem& song) {
    return LocalizationData::Get("songTitle." + song.songName, song.songName);
}

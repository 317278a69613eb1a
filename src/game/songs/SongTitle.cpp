#include "game/songs/SongTitle.h"

#include "engine/base/text/Text.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/ui/LocalizationData.h"

std::string game::TitleNamed(const std::string& songName) {
    return LocalizationData::Get("songTitle." + songName, songName);
}
std::string game::ArtistNamed(const std::string& name) {
    return name.empty() ? "" : LocalizationData::Get("songArtist." + name, name);
}

std::string game::TitleOf(const ConfigSongDataItem& song) { return TitleNamed(song.songName); }
std::string game::ArtistOf(const ConfigSongDataItem& song) {
    constexpr std::string_view kCredit = "Original by";
    const std::string& credit = song.singerName;
    const bool isCover = engine::SameInAnyCase(credit.substr(0, kCredit.size()), kCredit);
    const std::string shown = ArtistNamed(isCover ? engine::Trim(credit.substr(kCredit.size())) : credit);
    return isCover ? LocalizationData::Fill("639", {{"[author]", shown}}) : shown;
}
std::string game::TitleOf(const ConfigSongPackItem& album) {
    return LocalizationData::Get("albumTitle." + album.albumName, album.albumName);
}
std::string game::DescriptionOf(const ConfigSongPackItem& album) {
    return album.description.empty() ? "" : LocalizationData::Get("albumText." + album.albumName, album.description);
}

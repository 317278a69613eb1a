#include "game/songs/SongTitle.h"

#include "engine/base/text/Text.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/ui/LocalizationData.h"

std::string game::TitleOf(const ConfigSongDataItem& song) {
    return LocalizationData::Get("songTitle." + song.songName, song.songName);
}
std::string game::ArtistOf(const ConfigSongDataItem& song) {
    constexpr std::string_view kCredit = "Original by";
    const std::string& credit = song.singerName;
    const bool isCover = engine::SameInAnyCase(credit.substr(0, kCredit.size()), kCredit);
    const std::string name = isCover ? engine::Trim(credit.substr(kCredit.size())) : credit;
    const std::string shown = name.empty() ? "" : LocalizationData::Get("songArtist." + name, name);
    return isCover ? LocalizationData::Fill("639", {{"[author]", shown}}) : shown;
}
std::string game::TitleOf(const ConfigSongPackItem& album) {
    return LocalizationData::Get("albumTitle." + album.albumName, album.albumName);
}
std::string game::DescriptionOf(const ConfigSongPackItem& album) {
    return album.description.empty() ? "" : LocalizationData::Get("albumText." + album.albumName, album.description);
}

#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// A genre as it is offered: its order among the others, and its pictures.
struct GenreConfigInfo {
    std::string genre;  // the key
    std::string coverPath, iconPath, iconrectPath, songCover;
    std::string order = "1000";  // one or two numbers: 20 or 10|5
    std::string name;
    int GetOrder(int pos) const;
    DESCRIBED(GenreConfigInfo, genre, coverPath, iconPath, iconrectPath, songCover, order, name)
};
struct GenreConfig {
    static std::string GenreSongUrl();  // of the genre table, when the configuration names no other
    std::string genre_song_url = GenreSongUrl();
    std::vector<GenreConfigInfo> genreInfos;
    DESCRIBED(GenreConfig, genre_song_url, genreInfos)
};

// The genres of the remote configuration, and the songs of the genre table.
class GenreController {
public:
    static const GenreConfig& CurrentGenreConfig();
    static void ClearGenreData();  // the configuration is read anew; songs stay
    static std::vector<std::string> GetActiveGenre();
    static const GenreConfigInfo* GetGenreConfigInfo(std::string_view genre);  // null when it is not configured
    static int GetGenreOrder(std::string_view genreName);
    static const std::vector<GenreConfigInfo>& SortedGenre();                // as they are shown
    static const SongList* GetAndCacheSongsByGenre(std::string_view genre);  // null without a table of them
};

}  // namespace game

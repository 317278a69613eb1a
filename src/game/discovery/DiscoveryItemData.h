#pragma once
#include "game/discovery/DiscoveryCategories.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The model behind the discovery tab: its categories, and which songs or albums belong to each. Nothing is cached.
class DiscoveryItemData {
public:
    DiscoveryItemData();

    DifficultyState difficulty = DifficultyState::ALL;  // the tab's filter
    std::vector<DiscoveryCategory> cateModels;

    // Those that the tab cannot do without are always there.
    const DiscoveryCategory* FindModel(E_DISCOVERY type) const { return FindCategory(cateModels, type); }

    // A count below 1 asks for all.
    static SongList GetDiscoveredSongData(E_DISCOVERY type, int count = 0);
    static SongList GetRecentlyPlayedSongList();
    static SongList GetFavoriteSongList();
    static SongList GetUnlockedSongList();
    static SongList GetNearly3StarSongList();

    // Songs like the two played last, and some of another genre; five popular ones for a new player.
    static SongList GetDiscoveredForYouData(int count = 10);
    static AlbumList GetForYouAlbumData(SongList playedSongs);
    static AlbumList GetDiscoveredAlbumDataBySongId(const SongList& songs);
    static AlbumList GetAlbumsByGenres(const std::vector<std::string>& genres);

    static std::vector<GenreDataModel> GetDiscoveredGenreData();  // only genres that have songs
    static std::optional<std::string> PickWildcardGenre(const std::vector<std::string>& excluded);
    static std::set<int> GetTutorialSongIds();

    static DifficultyState GetDifficultyState(std::string_view text);  // a name, or 1 to 6; EASY for anything else
    static std::vector<DifficultyState> GetDifficultyStateInSongs(const SongList& songs);
};

}  // namespace game

#pragma once
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace game {

// The kinds of discovery's categories; a category's `id` is one of them.
enum class E_DISCOVERY : int {
    NONE,
    RECENTLY_PLAY,
    POPULAR_SONG,
    ARTIST,
    GENRE,
    ALBUM,
    FAVORITE,
    PROMOTION,
    BATTLE_SONGS,
    CROWNS,
    SONG_SHARD,
    MY_PLAYLISTS,
    KID_RECENTLY,
    KID_FAVORITE,
    KID_FUN,
    KID_NURSERY,
    KID_WORLD,
    KID_INSTRUMENTAL,
    KID_ROAD,
    KID_PARTY,
    KID_PLAYGROUND,
    KID_POP,
    PLAYLIST_FOR_YOU,
    UNLOCKED_SONGS,
    NEAR_3_STAR,
    DIFFICULTY,
    NEW_SONGS,
    SOTD,
    LIVEOPS_BANNER,
    RECENTLY_SEARCH,
    SEARCH,
};
DESCRIBED_ENUM(E_DISCOVERY, NONE, RECENTLY_PLAY, POPULAR_SONG, ARTIST, GENRE, ALBUM, FAVORITE, PROMOTION, BATTLE_SONGS,
               CROWNS, SONG_SHARD, MY_PLAYLISTS, KID_RECENTLY, KID_FAVORITE, KID_FUN, KID_NURSERY, KID_WORLD,
               KID_INSTRUMENTAL, KID_ROAD, KID_PARTY, KID_PLAYGROUND, KID_POP, PLAYLIST_FOR_YOU, UNLOCKED_SONGS,
               NEAR_3_STAR, DIFFICULTY, NEW_SONGS, SOTD, LIVEOPS_BANNER, RECENTLY_SEARCH, SEARCH)

// One row or tab of discovery, as remote configuration describes it.
struct DiscoveryCategory {
    int id = 0;                  // an E_DISCOVERY
    std::string name = {};       // its key in analytics
    std::string localized = {};  // the key of its title
    int pos = 0;
    int limit = 0;  // how many items its row may have
    int packid = 0;

    E_DISCOVERY Kind() const { return static_cast<E_DISCOVERY>(id); }
    std::string Title() const;
    void Enter(const std::string& sub = {}, int place = 0) const;  // songs that start now count as started from it
    DESCRIBED(DiscoveryCategory, id, name, localized, pos, limit, packid)
};

struct Layout2020Config {
    bool enable = false;
    std::vector<DiscoveryCategory> data;
    DESCRIBED(Layout2020Config, enable, data)
};

// The configured categories by position, with those of song shards and new songs where they are switched on.
std::vector<DiscoveryCategory> DiscoveryLayoutCategories();
const DiscoveryCategory* FindCategory(const std::vector<DiscoveryCategory>& categories, E_DISCOVERY kind);

// The category in which the player acts now; it tells analytics from where a song was started.
std::optional<DiscoveryCategory>& CurrentDiscoveryModel();
bool IsSearchCurrent();
std::string GetCurrentDiscoverySongType();  // as analytics names the category; empty when it has no such name

enum class DifficultyState : int { EASY, NORMAL, HARD, EXPERT, MASTER, HELL, ALL };
std::string GetTitleFromState(DifficultyState state);                        // "Easy" to "Hell", and "All"
std::optional<DifficultyState> ParseDifficultyState(std::string_view text);  // a name in any case, or its number

using AlbumPtr = std::shared_ptr<ConfigSongPackItem>;
using AlbumList = std::vector<AlbumPtr>;
using ArtistPtr = std::shared_ptr<ConfigArtistDiscoveryItem>;
using ArtistList = std::vector<ArtistPtr>;

// Small questions that all of discovery asks of the catalogue.
struct DiscoveryExtension {
    static std::string UppercaseFirst(const std::string& s);
    static AlbumPtr FindAlbum(const std::string& albumID);
    static std::pair<std::string, SongList> GetNewSongsAlbum(
        int max);  // the album's name; its songs, the unplayed first

    static const std::vector<GenreDataModel>& Genres();
    static std::string GenreTitle(const std::string& name, const std::string& genre);
    static ArtistList Artists();  // in the order of their positions
    static AlbumList Albums();    // only albums with songs, those of the player's country first

    static SongList GetSongsByGenre(std::string_view genre);
    static SongList GetSongsByArtist(const ConfigArtistDiscoveryItem& artist);
    static const SongList& GetSongsByAlbum(ConfigSongPackItem& album);
    static SongList WithDifficulty(SongList songs, DifficultyState state);
};

// The first `count` of a list; all of it for a count below 1.
template <class T>
std::vector<T> FirstOf(std::vector<T> list, int count) {
    if (count > 0 && std::ssize(list) > count) list.resize(static_cast<std::size_t>(count));
    return list;
}

}  // namespace game

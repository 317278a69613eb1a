#include "game/discovery/DiscoveryItemData.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/remote/PlaySettings.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/ProfileRecords.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/Stars.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

using namespace engine;

namespace {

using enum E_DISCOVERY;

struct RequiredCategory {
    E_DISCOVERY kind;
    const char *localized, *name;
};
constexpr RequiredCategory kRequired[] = {
    {PLAYLIST_FOR_YOU, "1601", "For you"},
    {NEW_SONGS, "1600", "NEW"},
    {SOTD, "1591", "FREE DAILY SONG"},
    {LIVEOPS_BANNER, "Liveops Banner", "Liveops Banner"},
    {ALBUM, "Album", "Album"},
    {ARTIST, "1578", "Artist"},
    {RECENTLY_PLAY, "1560", "Recently"},
    {RECENTLY_SEARCH, "1603", "Recently"},
    {GENRE, "1561", "Genre"},
};

PlayerDataModel& Profile() { return PlayerDataService::Instance().GetPlayerData(); }

void AddResolved(SongList& songs, std::string_view contentId, int id) {
    if (SongPtr song = GlobalService::GetSongDataItemFromId(contentId, id)) songs.push_back(std::move(song));
}

bool HasText(const std::vector<std::string>& texts, std::string_view text) {
    return std::ranges::any_of(texts, [text](const std::string& one) { return SameInAnyCase(one, text); });
}

std::vector<std::string> GenresOf(const SongList& songs) {
    std::vector<std::string> genres;
    for (const SongPtr& song : songs) {
        if (!song->genre.empty() && !HasText(genres, song->genre)) genres.push_back(song->genre);
    }
    return genres;
}

SongList WithoutTutorial(SongList songs) {
    std::erase_if(
        songs, [ids = DiscoveryItemData::GetTutorialSongIds()](const SongPtr& song) { return ids.contains(song->id); });
    return songs;
}

SongList PopularSongs() {
    const auto& table = ConfigManager::Instance().configSongData();
    return table ? table->positions : SongList();
}

// Appends up to `quota` of the candidates whose ids are not used yet.
template <class List>
void Draw(List& result, std::set<int>& used, const List& candidates, std::ptrdiff_t quota) {
    for (const auto& candidate : candidates) {
        if (quota <= 0) return;
        if (!used.insert(candidate->id).second) continue;
        result.push_back(candidate);
        --quota;
    }
}

}  // namespace

DiscoveryItemData::DiscoveryItemData() : cateModels(DiscoveryLayoutCategories()) {
    for (const RequiredCategory& required : kRequired) {
        const auto found = std::ranges::find(cateModels, required.kind, &DiscoveryCategory::Kind);
        if (found == cateModels.end()) {
            cateModels.push_back({static_cast<int>(required.kind), required.name, required.localized, -1});
        } else if (required.kind == RECENTLY_PLAY) {
            found->name = required.name;
            found->localized = required.localized;
        } else if (required.kind == GENRE && found->localized != required.localized) {
            LogV2::LogError("localize genre id >> " + std::exchange(found->localized, required.localized));
        }
    }
}

// ---------------------------------------------------------------- the songs of a category

SongList DiscoveryItemData::GetDiscoveredSongData(E_DISCOVERY type, int count) {
    const ConfigManager& config = ConfigManager::Instance();
    SongList songs;
    switch (type) {
        case RECENTLY_PLAY: songs = GetRecentlyPlayedSongList(); break;
        case POPULAR_SONG: songs = PopularSongs(); break;
        case FAVORITE: songs = GetFavoriteSongList(); break;
        case UNLOCKED_SONGS: songs = GetUnlockedSongList(); break;
        case NEAR_3_STAR: songs = GetNearly3StarSongList(); break;
        case BATTLE_SONGS:
            if (config.configOnlineSong()) songs = config.configOnlineSong()->records;
            break;
        case NEW_SONGS:
            if (config.configSongData()) songs = config.configSongData()->GetVideoSongData();
            break;
        case CROWNS:
            for (const auto& [id, contentId] : PlayerDataService::Instance().GetMostProgressSong())
                AddResolved(songs, contentId, id);
            break;
        case SOTD:
            for (const SongPtr& song : CatalogueSongs()) {
                if (GlobalService::Instance().IsSongOfTheDay(song->zrmID, song->id)) songs.push_back(song);
            }
            break;
        default: break;
    }
    return FirstOf(std::move(songs), count);
}

SongList DiscoveryItemData::GetRecentlyPlayedSongList() {
    SongList songs;
    for (const SongHistoryData& entry : Profile().ListSongPlayed()) AddResolved(songs, entry.zrmID, entry.songID);
    return songs;
}

SongList DiscoveryItemData::GetFavoriteSongList() {
    SongList songs;
    for (const std::string& id : Profile().favorite) AddResolved(songs, id, ParseNumber<int>(id).value_or(0));
    std::ranges::reverse(songs);
    return songs;
}

SongList DiscoveryItemData::GetUnlockedSongList() {
    SongList songs;
    for (const auto& record : Profile().PlayerSongs()) AddResolved(songs, record->zrmId, record->id);
    std::ranges::reverse(songs);
    std::ranges::copy_if(CatalogueSongs(), std::back_inserter(songs), [](const SongPtr& song) {
        return song->levelUnlock == 1 && !PlayerDataService::Instance().GetSongData(song.get());
    });
    return songs;
}

SongList DiscoveryItemData::GetNearly3StarSongList() {
    SongList songs;
    for (const SongHistoryData& entry : Profile().ListSongPlayed()) {
        const auto record = Profile().GetPlayerSongData(entry.songID, entry.zrmID);
        if (record && record->star < kStars) AddResolved(songs, record->zrmId, record->id);
    }
    return songs;
}

// ---------------------------------------------------------------- for you

SongList DiscoveryItemData::GetDiscoveredForYouData(int count) {
    constexpr int kSeeds = 2, kFallback = 5;
    if (count < 1) count = 10;
    const SongList recent = GetRecentlyPlayedSongList(), seeds = FirstOf(WithoutTutorial(recent), kSeeds);
    SongList result;
    if (!seeds.empty()) {
        std::set<int> used;
        for (const SongPtr& song : recent) used.insert(song->id);
        const auto draw = [&](SongList songs, std::ptrdiff_t quota, auto fits) {
            std::erase_if(songs, [&](const SongPtr& song) { return !fits(*song); });
            std::ranges::stable_sort(songs, {}, &ConfigSongDataItem::popularPos);
            Draw(result, used, songs, quota);
        };
        const auto any = [](const ConfigSongDataItem&) { return true; };
        const std::vector<std::string> genres = GenresOf(seeds),
                                       difficulties{seeds.front()->difficulty, seeds.back()->difficulty};
        const int share = RoundToInt(count * 0.4);
        draw(CatalogueSongs(), share,
             [&](const ConfigSongDataItem& song) { return HasText(difficulties, song.difficulty); });
        draw(CatalogueSongs(), share, [&](const ConfigSongDataItem& song) { return HasText(genres, song.genre); });
        if (const auto wildcard = PickWildcardGenre(genres))
            draw(DiscoveryExtension::GetSongsByGenre(*wildcard), count - std::ssize(result), any);
        draw(CatalogueSongs(), count - std::ssize(result), any);
    }
    if (!result.empty()) return result;
    SongList songs = PopularSongs().empty() ? CatalogueSongs() : PopularSongs();
    // Who has played them all is reminded of those that were played longest ago.
    std::ranges::stable_sort(songs, {}, [plays = LastPlays()](const SongPtr& song) { return plays.Of(*song); });
    return FirstOf(std::move(songs), kFallback);
}

AlbumList DiscoveryItemData::GetForYouAlbumData(SongList playedSongs) {
    playedSongs = WithoutTutorial(std::move(playedSongs));
    const std::vector<std::string> genres = GenresOf(playedSongs);
    AlbumList played, result;
    for (const SongPtr& song : playedSongs)
        std::ranges::copy(GetDiscoveredAlbumDataBySongId({song}), std::back_inserter(played));

    const int target = played.empty() ? 5 : 6;
    std::set<int> used;
    Draw(result, used, played, RoundToInt(target * 0.6));
    Draw(result, used, GetAlbumsByGenres(genres), RoundToInt(target * 0.2));
    if (const auto wildcard = PickWildcardGenre(genres))
        Draw(result, used, GetAlbumsByGenres({*wildcard}), target - std::ssize(result));
    Draw(result, used, DiscoveryExtension::Albums(), target - std::ssize(result));
    return result;
}

AlbumList DiscoveryItemData::GetDiscoveredAlbumDataBySongId(const SongList& songs) {
    std::set<std::string> ids;
    for (const SongPtr& song : songs) ids.insert(song->IdToString());
    AlbumList albums = DiscoveryExtension::Albums();
    std::erase_if(albums, [&](const AlbumPtr& album) {
        return std::ranges::none_of(album->SongIDs(), [&](const std::string& id) { return ids.contains(id); });
    });
    return albums;
}

AlbumList DiscoveryItemData::GetAlbumsByGenres(const std::vector<std::string>& genres) {
    SongList songs;
    for (const std::string& genre : genres)
        std::ranges::copy(DiscoveryExtension::GetSongsByGenre(genre), std::back_inserter(songs));
    return GetDiscoveredAlbumDataBySongId(songs);
}

std::vector<GenreDataModel> DiscoveryItemData::GetDiscoveredGenreData() {
    std::vector<GenreDataModel> genres = DiscoveryExtension::Genres();
    std::erase_if(genres,
                  [](const GenreDataModel& one) { return DiscoveryExtension::GetSongsByGenre(one.genre).empty(); });
    return genres;
}

std::optional<std::string> DiscoveryItemData::PickWildcardGenre(const std::vector<std::string>& excluded) {
    std::vector<GenreDataModel> genres = GetDiscoveredGenreData();
    std::erase_if(genres, [&](const GenreDataModel& one) { return HasText(excluded, one.genre); });
    if (genres.empty()) return {};
    return TheRandom().Pick(genres).genre;
}

std::set<int> DiscoveryItemData::GetTutorialSongIds() {
    std::set<int> ids;
    for (const auto& list : ConfigManager::Instance().GameConfigsFrb().TutSongList())
        ids.insert(list.song_ids.begin(), list.song_ids.end());
    return ids;
}

// ---------------------------------------------------------------- difficulties

DifficultyState DiscoveryItemData::GetDifficultyState(std::string_view text) {
    if (const auto number = ParseNumber<int>(text))
        return static_cast<DifficultyState>(*number >= 1 && *number <= 6 ? *number - 1 : 0);
    return ParseDifficultyState(text).value_or(DifficultyState::EASY);
}

std::vector<DifficultyState> DiscoveryItemData::GetDifficultyStateInSongs(const SongList& songs) {
    std::vector<DifficultyState> states;
    for (const SongPtr& song : songs) {
        const DifficultyState state = GetDifficultyState(song->difficulty);
        if (std::ranges::find(states, state) == states.end()) states.push_back(state);
    }
    return states;
}

}  // namespace game

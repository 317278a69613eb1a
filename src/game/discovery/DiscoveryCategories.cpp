#include "game/discovery/DiscoveryCategories.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbTestNextEvolution.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/ProfileRecords.h"
#include "game/songlists/Catalogue.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

constexpr int kNewSongsAlbum = 1000036;
constexpr std::array kDifficultyTitles{"Easy", "Normal", "Hard", "Expert", "Master", "Hell", "All"};

AlbumPtr NewSongsAlbum() { return DiscoveryExtension::FindAlbum(std::to_string(kNewSongsAlbum)); }

void InsertSongShards(std::vector<DiscoveryCategory>& categories) {
    constexpr int kPosition = 2;
    const auto place = std::ranges::lower_bound(categories, kPosition, {}, &DiscoveryCategory::pos);
    std::for_each(place, categories.end(), [](DiscoveryCategory& later) { ++later.pos; });
    categories.insert(place, {static_cast<int>(E_DISCOVERY::SONG_SHARD), "Music Note", "1128", kPosition, 7});
}

void InsertNewSongs(std::vector<DiscoveryCategory>& categories) {
    const AlbumPtr album = NewSongsAlbum();
    if (!album || FindCategory(categories, E_DISCOVERY::NEW_SONGS)) return;
    auto place = std::ranges::find(categories, "difficulty", &DiscoveryCategory::name);
    if (place != categories.end()) ++place;
    const int index = static_cast<int>(place - categories.begin());
    categories.insert(place, {static_cast<int>(E_DISCOVERY::NEW_SONGS), album->albumName, "1600", index, 20});
}

}  // namespace

// ---------------------------------------------------------------- categories

std::string DiscoveryCategory::Title() const {
    return LocalizationData::Has(localized) ? LocalizationData::Get(localized) : name;
}

void DiscoveryCategory::Enter(const std::string& sub, int place) const {
    DiscoveryCateModel location;
    location.name = name;
    location.pos = pos;
    GlobalService::Instance().SetDiscoverySubLoc(location, sub, place);
    PlayerDataService::Instance().DiscoverySection = name;
}

std::vector<DiscoveryCategory> DiscoveryLayoutCategories() {
    std::vector<DiscoveryCategory> categories = ConfigManager::Instance().GameConfigsFrb().DiscoveryLayout()->data;
    std::ranges::stable_sort(categories, {}, &DiscoveryCategory::pos);
    if (AbTestNextEvolution::Current().isUsingSongShard) InsertSongShards(categories);
    if (Singleton::FeatureConfig().NewSongsDiscovery.IsEnabled()) InsertNewSongs(categories);
    return categories;
}

const DiscoveryCategory* FindCategory(const std::vector<DiscoveryCategory>& categories, E_DISCOVERY kind) {
    const auto found = std::ranges::find(categories, kind, &DiscoveryCategory::Kind);
    return found == categories.end() ? nullptr : &*found;
}

std::optional<DiscoveryCategory>& CurrentDiscoveryModel() {
    static const PerRun<std::optional<DiscoveryCategory>> current;
    return *current;
}

bool IsSearchCurrent() { return CurrentDiscoveryModel() && CurrentDiscoveryModel()->Kind() == E_DISCOVERY::SEARCH; }

std::string GetCurrentDiscoverySongType() {
    switch (CurrentDiscoveryModel().value_or(DiscoveryCategory()).Kind()) {
        case E_DISCOVERY::RECENTLY_PLAY: return "discovery_recently";
        case E_DISCOVERY::ALBUM: return "discovery_album";
        case E_DISCOVERY::PLAYLIST_FOR_YOU: return "discovery_foryou";
        case E_DISCOVERY::NEW_SONGS: return "discovery_new";
        case E_DISCOVERY::SOTD: return "discovery_dailybounty";
        case E_DISCOVERY::SEARCH: return "discovery_search";
        default: return "";
    }
}

// ---------------------------------------------------------------- difficulties

std::string GetTitleFromState(DifficultyState state) {
    const auto index = static_cast<std::size_t>(state);
    return index < kDifficultyTitles.size() ? kDifficultyTitles[index] : "";
}

std::optional<DifficultyState> ParseDifficultyState(std::string_view text) {
    for (std::size_t i = 0; i < kDifficultyTitles.size(); ++i) {
        if (SameInAnyCase(text, kDifficultyTitles[i]) || text == std::to_string(i))
            return static_cast<DifficultyState>(i);
    }
    return {};
}

SongList DiscoveryExtension::WithDifficulty(SongList songs, DifficultyState state) {
    if (state == DifficultyState::ALL) return songs;
    std::erase_if(songs, [title = GetTitleFromState(state)](const SongPtr& song) {
        return !SameInAnyCase(song->difficulty, title);
    });
    return songs;
}

// ---------------------------------------------------------------- albums, artists, genres

std::string DiscoveryExtension::UppercaseFirst(const std::string& s) {
    return s.empty() ? s : ToUpper(TextPart(s, 0, 1)) + TextPart(s, 1);
}

AlbumPtr DiscoveryExtension::FindAlbum(const std::string& albumID) {
    const auto& packs = ConfigManager::Instance().configSongPack;
    return packs && !albumID.empty() ? packs->GetPackById(albumID) : nullptr;
}

std::pair<std::string, SongList> DiscoveryExtension::GetNewSongsAlbum(int max) {
    const AlbumPtr album = NewSongsAlbum();
    if (!album) return {};
    SongList songs = FirstOf(GetSongsByAlbum(*album), max);
    const auto& history = PlayerDataService::Instance().GetPlayerData().ListSongPlayed();
    std::ranges::stable_partition(songs, [&](const SongPtr& song) {
        return std::ranges::find(history, song->id, &SongHistoryData::songID) == history.end();
    });
    return {album->albumName, songs};
}

const std::vector<GenreDataModel>& DiscoveryExtension::Genres() {
    GlobalService& session = GlobalService::Instance();
    if (session.genreData.empty()) session.LoadGenreData();
    return session.genreData;
}

std::string DiscoveryExtension::GenreTitle(const std::string& name, const std::string& genre) {
    return Trim(name).empty() ? genre : LocalizationData::Get(name, genre);
}

ArtistList DiscoveryExtension::Artists() {
    const auto& artists = ConfigManager::Instance().configArtistDiscovery;
    return artists ? artists->GetSortedArtist() : ArtistList();
}

AlbumList DiscoveryExtension::Albums() {
    const auto& packs = ConfigManager::Instance().configSongPack;
    AlbumList albums = packs ? packs->GetSortedPack() : AlbumList();
    std::erase_if(albums, [](const AlbumPtr& album) { return GetSongsByAlbum(*album).empty(); });
    return albums;
}

SongList DiscoveryExtension::GetSongsByGenre(std::string_view genre) {
    SongList songs;
    const auto isOfIt = [genre](const SongPtr& song) { return song->genre.find(genre) != kNowhere; };
    std::ranges::copy_if(CatalogueSongs(), std::back_inserter(songs), isOfIt);
    std::ranges::copy_if(ConfigManager::Instance().listSongsofOtherCountry, std::back_inserter(songs), isOfIt);
    return songs;
}

SongList DiscoveryExtension::GetSongsByArtist(const ConfigArtistDiscoveryItem& artist) {
    SongList songs;
    std::ranges::copy_if(CatalogueSongs(), std::back_inserter(songs),
                         [&](const SongPtr& song) { return song->singerName == artist.name; });
    return songs;
}

const SongList& DiscoveryExtension::GetSongsByAlbum(ConfigSongPackItem& album) {
    if (album.ChildSongItems.empty()) album.RefreshSongDataItems();
    for (const SongPtr& song : album.ChildSongItems) song->packid = album.id;
    return album.ChildSongItems;
}

}  // namespace game

#include "game/discovery/older/DiscoveryScrollview.h"

#include "engine/scene/World.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/discovery/DiscoveryItemData.h"
#include "game/discovery/SongListDiscovery.h"
#include "game/discovery/older/DiscoveryTiles.h"
#include "game/discovery/older/LayoutDiscovery.h"
#include "game/discovery/older/ShardSongs.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/discovery/rows/FY_AlbumScrollview.h"
#include "game/kit/container/Container.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/Catalogue.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

using namespace engine;

namespace {

using enum E_DISCOVERY;

constexpr std::size_t kFewItems = 3;  // up to so many need no see-all button

// Some categories have the game's own titles, whatever the configured layout calls them.
void TakeOwnTitle(DiscoveryCategory& category) {
    static constexpr std::pair<E_DISCOVERY, const char*> titles[] = {{RECENTLY_PLAY, "1560"},
                                                                     {GENRE, "1561"},
                                                                     {UNLOCKED_SONGS, "1562"},
                                                                     {DIFFICULTY, "1563"},
                                                                     {NEAR_3_STAR, "1569"}};
    for (const auto& [kind, title] : titles) {
        if (category.Kind() == kind) category.localized = title;
    }
    if (category.Kind() == NEW_SONGS) category.localized = "albumTitle." + category.name;  // it has its album's name
}

template <class Record, class Id, class Total>
std::vector<Record> ByProgress(std::vector<Record> unplayed, const std::vector<std::pair<Id, int>>& mostPlayedFirst,
                               Total total) {
    std::vector<Record> begun, completed;
    for (const auto& [id, count] : mostPlayedFirst) {
        const auto found = std::ranges::find(unplayed, id, [](const Record& record) { return record->id; });
        if (found == unplayed.end()) continue;
        (count < std::ssize(total(**found)) ? begun : completed).push_back(*found);
        unplayed.erase(found);
    }
    begun.insert(begun.end(), unplayed.begin(), unplayed.end());
    begun.insert(begun.end(), completed.begin(), completed.end());
    return begun;
}

SongList AllSongsOf(const DiscoveryCategory& model) {
    if (model.Kind() == SONG_SHARD) return ShardSongs();
    if (model.Kind() == NEW_SONGS) return DiscoveryExtension::GetNewSongsAlbum(0).second;
    if (model.Kind() == SOTD) return {};
    return DiscoveryItemData::GetDiscoveredSongData(model.Kind(), model.Kind() == NEAR_3_STAR ? model.limit : 0);
}

// In two rows, the songs that were played have moved to the end.
SongList RowSongsOf(const DiscoveryCategory& model) {
    if (model.Kind() == SONG_SHARD) return AllSongsOf(model);
    const PlayerDataService& player = PlayerDataService::Instance();
    return FirstOf(model.Kind() == POPULAR_SONG   ? player.PopularPos
                   : model.Kind() == BATTLE_SONGS ? player.OnlinePos
                                                  : AllSongsOf(model),
                   model.limit);
}

}  // namespace

AlbumList DiscoveryScrollview::AlbumsByProgress() {
    return ByProgress(DiscoveryExtension::Albums(), PlayerDataService::Instance().GetSortedAlbumPlayed(),
                      [](const ConfigSongPackItem& album) { return album.SongIDs(); });
}

ArtistList DiscoveryScrollview::ArtistsByProgress() {
    PlayerDataService& player = PlayerDataService::Instance();
    return ByProgress(
        DiscoveryExtension::Artists(), player.GetSortedArtistPlayed(),
        [&](const ConfigArtistDiscoveryItem& artist) { return player.TotalSongArtist.Or(artist.id, {}); });
}

void DiscoveryScrollview::OnCreated() {
    using enum MessageBusType;
    for (const MessageBusType type : {SwitchGameMode, SongListChanged, AlbumChanged})
        messages_.Add(type, {this, &DiscoveryScrollview::ReInit});
    for (const MessageBusType type : {FavoriteChanged, PlayerDataSyncFinished}) {
        messages_.Add(type, {*this, [this](const Message&) { InitScrollview(); }});
    }
}

void DiscoveryScrollview::ReInit(const Message&) {
    for (const auto& row : std::exchange(rows_, {})) Destroy(*row.second);
    InitScrollview();
}

void DiscoveryScrollview::InitScrollview() {
    if (rows_.empty()) {
        layout_ = Owner().GetAbove<LayoutDiscovery>();
        cateModels_ = DiscoveryLayoutCategories();
        std::ranges::for_each(cateModels_, &TakeOwnTitle);
        for (const DiscoveryCategory& model : cateModels_) {
            const Ref<Entity> original = rowTemplates.Or(model.Kind(), model.Kind() == PROMOTION ? nullptr : songRow);
            if (model.pos < 1 || model.Kind() == NONE || !original) continue;
            Entity& row = resolver_->Instantiate(*original, &bigScroll->Content()->Owner());
            row.name = model.name;
            rows_.emplace_back(model, row);
        }
        LayoutNow(bigScroll->Content()->Owner());
    }
    for (const auto& [model, row] : rows_) Fill(*row, model);
    LayoutNow(bigScroll->Content()->Owner());
}

void DiscoveryScrollview::Fill(Entity& row, const DiscoveryCategory& model) {
    LayoutDiscovery& layout = *layout_;
    const auto seeAll = [&layout, kind = model.Kind()](std::size_t count) {
        return count > kFewItems ? Delegate<void()>(layout, [&layout, kind] { layout.ShowGrid(kind, false); })
                                 : Delegate<void()>();
    };
    if (auto* songs = row.Get<FY_SongScrollView>()) {
        FillSongs(*songs, model);
    } else if (auto* albums = row.Get<FY_AlbumScrollview>()) {
        const AlbumList shown = FirstOf(AlbumsByProgress(), model.limit);
        albums->onSeeAll = seeAll(shown.size());
        albums->InitData(model, shown, {&layout, &LayoutDiscovery::OnAlbumChosen});
    } else if (auto* artists = row.Get<ArtistSearchScrollview>()) {
        const ArtistList shown = FirstOf(ArtistsByProgress(), model.limit);
        artists->onSeeAll = seeAll(shown.size());
        artists->InitData(model, shown, {&layout, &LayoutDiscovery::OnArtistChosen});
    } else if (auto* genres = row.Get<GenreDiscoveryScrollview>()) {
        GenreDiscoveryScrollview::Records shown;
        for (const GenreDataModel& genre : DiscoveryItemData::GetDiscoveredGenreData())
            shown.push_back(std::make_shared<GenreDataModel>(genre));
        genres->InitData(model, shown, {&layout, &LayoutDiscovery::OnGenreChosen});
    } else if (auto* difficulties = row.Get<DifficultyScrollView>()) {
        DifficultyScrollView::Records shown;
        for (int i = 0; i < static_cast<int>(DifficultyState::ALL); ++i) {
            const auto state = static_cast<DifficultyState>(i);
            if (!DiscoveryExtension::WithDifficulty(CatalogueSongs(), state).empty())
                shown.push_back(std::make_shared<DifficultyState>(state));
        }
        difficulties->InitData(model, shown, {layout, [&layout](const auto& state, const auto&) {
                                                  layout.ShowDifficulty(*state, false);
                                              }});
    }
}

void DiscoveryScrollview::FillSongs(FY_SongScrollView& row, const DiscoveryCategory& model) {
    const SongList songs = RowSongsOf(model);
    const SongPage::Kind kind = model.Kind() == FAVORITE ? SongPage::Kind::Favorites : SongPage::Kind::Plain;
    row.onSeeAll = {};
    if (songs.size() > kFewItems)
        row.onSeeAll = {*this, [this, model, kind] {
                            layout_->ShowSongList({[model] { return model.Title(); }, AllSongsOf(model), kind}, false);
                        }};
    row.Owner().SetActive(!songs.empty() || model.Kind() == SONG_SHARD);
    row.InitData(model, songs);
}

void DiscoveryScrollview::ScrollToRow(E_DISCOVERY kind) {
    for (const auto& [model, row] : rows_) {
        if (model.Kind() == kind) bigScroll->ScrollTo({0, -RectBox::Need(*row).OffsetMax().y});
    }
}

}  // namespace game

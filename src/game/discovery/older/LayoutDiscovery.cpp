#include "game/discovery/older/LayoutDiscovery.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Entrance.h"
#include "engine/ui/widgets/TextField.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/IMenuScene.h"
#include "game/config/ConfigManager.h"
#include "game/discovery/BannerLinks.h"
#include "game/discovery/DiscoveryItemData.h"
#include "game/discovery/older/DiscoveryScrollview.h"
#include "game/discovery/older/GridListDiscovery.h"
#include "game/discovery/older/SearchLayout.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/liveops/party/PartyListener.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/SongCover.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

constexpr float kNoBackup = -99999;

struct BackupGridDiscovery {
    E_DISCOVERY kind;
    Vec2 pos;
};

void ClearBackupService() {
    PlayerDataService& player = PlayerDataService::Instance();
    player.BigScrollY = kNoBackup;
    player.BackupSong = player.BackupGrid = {};
    player.SearchText.clear();
}

// What the player did meanwhile changes a page's favourites.
SongPage Refreshed(SongPage page) {
    if (page.kind == SongPage::Kind::Favorites) page.songs = DiscoveryItemData::GetFavoriteSongList();
    return page;
}

}  // namespace

void LayoutDiscovery::OnCreated() {
    always_.Add(MessageBusType::ClearStateDiscovery, {*this, [this](const Message&) { ResetState(); }});
}

void LayoutDiscovery::ShowHeader() const {
    const auto party = PartyListener::CurrentMainMenuFeature();
    header->Owner().SetActive(party && !party->headerImageURL.empty());
    if (header->Owner().OwnActive()) header->Show(party->headerImageURL);
}

void LayoutDiscovery::OnEnabled() {
    ShowHeader();
    whileEnabled_.Add(MessageBusType::OnPartyStatusChange, {*this, [this](const Message&) { ShowHeader(); }});
    whileEnabled_.Add(MessageBusType::OnDiscoverySearch,
                      {*this, [this](const Message&) { searchLayout->OnBtnClickTextfield(); }});
    FollowBanners(whileEnabled_, *this);
    MessageBus::Announce({MessageBusType::SetMainMenuState, MainMenuState::ShowAll});
    PlayerDataService::Instance().DiscoverySection.clear();
    Start([this]() -> Routine {  // its rows come to life after it does
        co_await NextFrame();
        rows->InitScrollview();
        CheckPreviousState();
    });
}

void LayoutDiscovery::OnFirstFrame() { rows->InitScrollview(); }

void LayoutDiscovery::OnDisabled() {
    whileEnabled_.Clear();
    ScenePopupTracking::RemoveCurrentPopup("search");  // and the see-all lists with it
    if (MusicNoteInfo) MusicNoteInfo->SetActive(false);
    if (PlayerDataService::IsInstanceValid()) SaveState();
}

void LayoutDiscovery::ResetState() {
    isShowGrid_ = isShowSonglist_ = isShowSearch_ = false;
    ClearBackupService();
    searchLayout->ResetState();
    ShowTopPage(true);
}

void LayoutDiscovery::SaveState() {
    ClearBackupService();
    PlayerDataService& player = PlayerDataService::Instance();
    player.BigScrollY = rows->bigScroll->Scroll().y;
    if (isShowGrid_) player.BackupGrid = BackupGridDiscovery{gridList->Kind(), gridList->View().Scroll()};
    if (isShowSonglist_) player.BackupSong = songList->GetBackupSongList();
    if (!isShowSearch_) return;
    player.SearchText = searchLayout->TextField->Text();
    player.DiscoverySection = "search";
}

void LayoutDiscovery::CheckPreviousState() {
    const ScreenMemory saved = PlayerDataService::Instance();
    if (saved.BigScrollY == kNoBackup) return;
    ClearBackupService();
    rows->bigScroll->ScrollTo({0, saved.BigScrollY});
    if (const auto* grid = saved.BackupGrid.Find<BackupGridDiscovery>()) {
        ShowGrid(grid->kind, true);
        gridList->View().ScrollTo(grid->pos);
    }
    if (const auto* page = saved.BackupSong.Find<SongPage>()) ShowSongList(Refreshed(*page), true);
    if (!Trim(saved.SearchText).empty()) searchLayout->DoSearch(saved.SearchText);
}

void LayoutDiscovery::ShowTopPage(bool skipAnim) {
    const Ref<CanvasGroup> top = isShowSearch_     ? searchGroup
                                 : isShowSonglist_ ? songGroup
                                 : isShowGrid_     ? gridGroup
                                                   : bigScrollGroup;
    for (const Ref<CanvasGroup>& page : {bigScrollGroup, gridGroup, songGroup, searchGroup}) {
        if (page == top) UGUI_Util::ShowAnim(*page, skipAnim);
        else UGUI_Util::HideAnim(*page, skipAnim);
    }
    if (top != bigScrollGroup) return;
    CurrentDiscoveryModel().reset();
    GlobalService::Instance().ResetDiscoveryCache();
}

DiscoveryCategory LayoutDiscovery::ModelOf(E_DISCOVERY kind) const {
    const DiscoveryCategory* model = rows->FindModel(kind);
    return model ? *model : DiscoveryCategory{.id = static_cast<int>(kind)};
}

void LayoutDiscovery::ShowGrid(E_DISCOVERY kind, bool skipAnim) {
    isShowGrid_ = true;
    isShowSonglist_ = isShowSearch_ = false;
    gridList->InitGrid(ModelOf(kind), *this);
    gridList->MoveIn(skipAnim);
    ShowTopPage(skipAnim);
}

void LayoutDiscovery::HideGrid() {
    ScenePopupTracking::RemoveCurrentPopup("see_all");
    isShowGrid_ = false;
    gridList->MoveOut();
    ShowTopPage(false);
}

void LayoutDiscovery::ShowSongList(SongPage page, bool skipAnim) {
    isShowSonglist_ = true;
    isShowSearch_ = false;
    songList->InitSongs(std::move(page));
    songList->MoveIn(skipAnim);
    ShowTopPage(skipAnim);
}

void LayoutDiscovery::HideSongList() {
    ScenePopupTracking::RemoveCurrentPopup("see_all");
    isShowSonglist_ = false;
    songList->MoveOut();
    ShowTopPage(false);
}

void LayoutDiscovery::SetSearchShown(bool shown) {
    isShowSearch_ = shown;
    ShowTopPage(false);
}

void LayoutDiscovery::ShowDifficulty(DifficultyState state, bool skipAnim) {
    ShowSongList(SongPage::Of(state), skipAnim);
}

void LayoutDiscovery::OnAlbumChosen(const AlbumPtr& album, const DiscoveryCategory& model) {
    ConfigManager::Instance().cacheAlbumID = album->id;
    ShowSongList(SongPage::Of(*album, 0, model), false);
}

void LayoutDiscovery::OnArtistChosen(const ArtistPtr& artist, const DiscoveryCategory&) {
    searchLayout->DoSearch(artist->name);
}

void LayoutDiscovery::OnGenreChosen(const std::shared_ptr<GenreDataModel>& genre, const DiscoveryCategory& model) {
    ShowSongList(SongPage::Of(*genre, 0, model), false);
}

void LayoutDiscovery::PressedBackKey() {
    if (MusicNoteInfo->OwnActive()) OnClickCloseMusicNote();
    else if (isShowSearch_) searchLayout->OnBtnClickCancel();
    else if (isShowSonglist_) HideSongList();
    else if (isShowGrid_) HideGrid();
    else MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::HOME});
}

void LayoutDiscovery::ShowMusicNoteInfo(int unlockShard) {
    txtUnlock->text = Format(LocalizationData::Get("discovery.shards"), unlockShard);
    MusicNoteInfo->SetActive(true);
}

void LayoutDiscovery::OnClickCloseMusicNote() { MusicNoteInfo->Get<Entrance>()->Leave(); }

bool LayoutDiscovery::Navigate(const std::vector<std::string>& paths, bool skipAnim) {
    rows->InitScrollview();
    if (paths.empty()) return false;
    const std::span<const std::string> rest = std::span(paths).subspan(1);
    if (paths[0] == "ALBUM") return NavigateToAlbum(rest, skipAnim);
    if (paths[0] == "GENRE") return NavigateToGenre(rest, skipAnim);
    if (paths[0] == "ARTIST") {
        rows->ScrollToRow(E_DISCOVERY::ARTIST);
        const auto& artists = ConfigManager::Instance().configArtistDiscovery;
        const ArtistPtr byId = artists && !rest.empty() ? artists->GetArtistById(rest[0]) : nullptr;
        if (rest.empty()) ShowGrid(E_DISCOVERY::ARTIST, skipAnim);
        else searchLayout->DoSearch(byId ? byId->name : rest[0]);
        return true;
    }
    const auto difficulty =
        paths[0] == "SONG_DIFFICULTY" && !rest.empty() ? ParseDifficultyState(rest[0]) : std::nullopt;
    if (difficulty) ShowDifficulty(*difficulty, skipAnim);
    return difficulty.has_value();
}

bool LayoutDiscovery::NavigateToAlbum(std::span<const std::string> path, bool skipAnim) {
    rows->ScrollToRow(E_DISCOVERY::ALBUM);
    const AlbumPtr album = path.empty() ? nullptr : DiscoveryExtension::FindAlbum(path[0]);
    if (!album) {
        ShowGrid(E_DISCOVERY::ALBUM, skipAnim);
        return path.empty();
    }
    const int songIndex = path.size() > 1 ? album->FindSongIndex(path[1]) : 0;
    ConfigManager::Instance().cacheAlbumID = album->id;
    ShowSongList(SongPage::Of(*album, std::max(songIndex, 0), ModelOf(E_DISCOVERY::ALBUM)), skipAnim);
    return songIndex >= 0;
}

bool LayoutDiscovery::NavigateToGenre(std::span<const std::string> path, bool skipAnim) {
    rows->ScrollToRow(E_DISCOVERY::GENRE);
    for (const GenreDataModel& genre : DiscoveryExtension::Genres()) {
        if (path.empty() || !SameInAnyCase(genre.genre, path[0])) continue;
        ShowSongList(SongPage::Of(genre, 0, ModelOf(E_DISCOVERY::GENRE)), skipAnim);
        return true;
    }
    ShowGrid(E_DISCOVERY::GENRE, skipAnim);
    return path.empty();
}

}  // namespace game

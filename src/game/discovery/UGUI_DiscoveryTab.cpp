#include "game/discovery/UGUI_DiscoveryTab.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/RectBox.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/config/ConfigManager.h"
#include "game/discovery/DiscoveryFY_Panel.h"
#include "game/discovery/DiscoveryItemData.h"
#include "game/discovery/SearchListSongView.h"
#include "game/discovery/SongListDiscovery.h"
#include "game/discovery/TabScrollView.h"
#include "game/discovery/rows/FY_AlbumScrollview.h"
#include "game/discovery/rows/SongVideoLargeItem.h"
#include "game/discovery/rows/SongVideoScrollview.h"
#include "game/home/list/ScrollViewTabHome.h"

namespace game {

using namespace engine;

void UGUI_DiscoveryTab::OnFirstFrame() {
    _scrollViewTab->OnClickFilterItemCB = {this, &UGUI_DiscoveryTab::OnGenreTabClicked};
    _difficultyTab->clickItemAction = {this, &UGUI_DiscoveryTab::DifficultyStateChanged};
    _songListView->hideView = {this, &UGUI_DiscoveryTab::ShowPreGroup};
    _forYouPanel->onClickAlbumItem = {this, &UGUI_DiscoveryTab::ShowAlbumItem};
    _forYouPanel->onClickSongVideo = {this, &UGUI_DiscoveryTab::OnClickSongVideo};
    _forYouPanel->onSeeAllSongs = {*this, [this](SongPage page) {
                                       SwitchToGroup(ShowGroup::ListSongGroup, true);
                                       _songListView->ShowSongList(std::move(page), false, false);
                                   }};
    _forYouPanel->onSeeAllAlbums = {*this, [this] {
                                        SwitchToGroup(ShowGroup::AlbumGroup, true);
                                        _allAlbums->InitData(*data_->FindModel(E_DISCOVERY::ALBUM),
                                                             DiscoveryExtension::Albums(),
                                                             {this, &UGUI_DiscoveryTab::ShowAlbumItem});
                                    }};
    for (const MessageBusType type :
         {MessageBusType::SwitchGameMode, MessageBusType::SongListChanged, MessageBusType::AlbumChanged}) {
        messages_.Add(type, {*this, [this](const Message&) {
                                 if (Active()) InitScrollview();
                             }});
    }
    isInit_ = true;
    InitScrollview();
}

void UGUI_DiscoveryTab::InitScrollview() {
    genres_ = DiscoveryItemData::GetDiscoveredGenreData();
    selectedSongTab_ = 0;
    ScrollViewTabHome::Tabs tabs{{"0", "discovery.forYou"}};
    for (const GenreDataModel& genre : genres_)
        tabs.Add(std::to_string(tabs.size()), Trim(genre.name).empty() ? genre.genre : genre.name);
    _scrollViewTab->Init(tabs);
    ResetTab();
}

void UGUI_DiscoveryTab::ResetTab() {
    if (!isInit_) return;
    HideSongVideoPreview();
    SelectTab(0);
    _scrollViewTab->SetTabActiveByName("0");
}

void UGUI_DiscoveryTab::OnGenreTabClicked(const std::string& key) {
    const auto tab = static_cast<std::size_t>(ParseNumber<int>(key).value_or(0));
    if (tab == selectedSongTab_ || tab > genres_.size()) return;
    AnalyticsHelper::LogEventWithAccummulatedUpdate("dis_tab_view", {});
    SelectTab(tab);
}

void UGUI_DiscoveryTab::SelectTab(std::size_t tab) {
    selectedSongTab_ = tab;
    data_->difficulty = DifficultyState::ALL;
    showGroupStack_.clear();
    SwitchToGroup(tab == 0 ? ShowGroup::ForYouGroup : ShowGroup::TapGroup, true);
    if (tab == 0) return _forYouPanel->InitScrollview();

    auto states =
        DiscoveryItemData::GetDifficultyStateInSongs(DiscoveryExtension::GetSongsByGenre(genres_[tab - 1].genre));
    std::ranges::sort(states);
    if (states.size() > 1) states.insert(states.begin(), DifficultyState::ALL);
    _difficultyTab->InitData(states);

    // The songs take the room that the videos leave.
    const SongList videos = DiscoveryItemData::GetDiscoveredSongData(E_DISCOVERY::NEW_SONGS);
    _songVideoPanel->Owner().SetActive(!videos.empty());
    _songVideoPanel->InitData(*data_->FindModel(E_DISCOVERY::NEW_SONGS), videos,
                              {this, &UGUI_DiscoveryTab::OnClickSongVideo});
    const RectBox& strip = RectBox::Need(_songVideoPanel->Owner());
    RectBox::Need(_songsView->Owner())
        .SetInsets(0, -strip.AnchoredPosition().y + (videos.empty() ? 0 : strip.Height()), 0, 0);
    DifficultyStateChanged(DifficultyState::ALL);
}

void UGUI_DiscoveryTab::DifficultyStateChanged(DifficultyState state) {
    data_->difficulty = state;
    _difficultyTab->RefreshToggleData(state);
    if (selectedSongTab_ > 0)
        _songsView->ShowGenre(genres_[selectedSongTab_ - 1], *data_->FindModel(E_DISCOVERY::GENRE), true);
}

// Tells analytics that songs are started from the selected tab. A row or page of it tells more once it is chosen.
void UGUI_DiscoveryTab::EnterTab() const {
    CurrentDiscoveryModel().reset();
    GlobalService::Instance().ResetDiscoveryCache();
    if (selectedSongTab_ > 0) data_->FindModel(E_DISCOVERY::GENRE)->Enter(genres_[selectedSongTab_ - 1].genre);
}

// The old panel goes first: its row of videos pauses before that of the new one plays.
void UGUI_DiscoveryTab::SwitchToGroup(ShowGroup target, bool addToStack) {
    const bool isTab = target == ShowGroup::TapGroup || target == ShowGroup::ForYouGroup;
    if (isTab) EnterTab();
    for (const auto& [group, panel] : _panelDict) {
        if (group != target) panel->SetActive(false);
    }
    _panelDict.At(target)->SetActive(true);
    for (const Ref<Entity>& bar : _bars) bar->SetActive(isTab);
    if (addToStack && (showGroupStack_.empty() || showGroupStack_.back() != target)) showGroupStack_.push_back(target);
}

void UGUI_DiscoveryTab::ShowPreGroup() {
    ScenePopupTracking::RemoveCurrentPopup("see_all");
    if (showGroupStack_.size() < 2) return SwitchToGroup(ShowGroup::ForYouGroup, false);
    showGroupStack_.pop_back();
    SwitchToGroup(showGroupStack_.back(), false);
}

void UGUI_DiscoveryTab::ShowAlbumItem(const AlbumPtr& album, const DiscoveryCategory& model) {
    SwitchToGroup(ShowGroup::ListSongGroup, true);
    _songListView->ShowAlbum(*album, model, false);
}

void UGUI_DiscoveryTab::OpenAlbum(const std::string& id) {
    const AlbumPtr album = isInit_ ? DiscoveryExtension::FindAlbum(id) : nullptr;
    if (!album) return;
    ConfigManager::Instance().cacheAlbumID = album->id;
    ShowAlbumItem(album, *data_->FindModel(E_DISCOVERY::ALBUM));
}

void UGUI_DiscoveryTab::OpenGenre(const std::string& genre) {
    for (std::size_t tab = 1; tab <= genres_.size(); ++tab) {
        if (!SameInAnyCase(genres_[tab - 1].genre, genre)) continue;
        SelectTab(tab);
        return _scrollViewTab->SetTabActiveByName(std::to_string(tab));
    }
}

void UGUI_DiscoveryTab::OpenArtist(const std::string& id) {
    const auto& artists = ConfigManager::Instance().configArtistDiscovery;
    const ArtistPtr artist = isInit_ && artists ? artists->GetArtistById(id) : nullptr;
    if (!artist) return;
    SwitchToGroup(ShowGroup::ListSongGroup, true);
    _songListView->ShowArtist(*artist, *data_->FindModel(E_DISCOVERY::ARTIST), false);
}

void UGUI_DiscoveryTab::OpenDifficulty(const std::string& name) {
    const auto state = isInit_ ? ParseDifficultyState(name) : std::nullopt;
    if (!state) return;
    SwitchToGroup(ShowGroup::ListSongGroup, true);
    _songListView->ShowSongList(SongPage::Of(*state), false, false);
}

bool UGUI_DiscoveryTab::GoBack() {
    if (_songPreviewItemGO->OwnActive()) HideSongVideoPreview();
    else if (showGroupStack_.size() < 2) return false;
    else if (showGroupStack_.back() == ShowGroup::ListSongGroup) _songListView->HideSongList();
    else ShowPreGroup();
    return true;
}

void UGUI_DiscoveryTab::OnClickSongVideo(const SongPtr& song, const DiscoveryCategory& model) {
    lender_ = Owner().GetBelow<SongVideoScrollview>();  // only the one that is shown is active
    _songPreviewItemGO->SetActive(true);
    _songPreviewItem->SetData(song, model);
    Entity& card = _songPreviewItem->Owner();
    TheTweens().Kill(card);
    card.SetLocalAngles({90, -45, 0});
    TurnTo(card, Vec3(0), 1).SetEase(Ease::OutQuart);
    if (lender_) lender_->LendTo(*_songPreviewItem);
}

void UGUI_DiscoveryTab::HideSongVideoPreview() {
    if (const auto lender = std::exchange(lender_, nullptr)) lender->SetItemClickedData();
    _songPreviewItemGO->SetActive(false);
    EnterTab();
}

}  // namespace game

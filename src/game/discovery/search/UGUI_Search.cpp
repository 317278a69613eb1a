#include "game/discovery/search/UGUI_Search.h"

#include "engine/base/text/Text.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/DiscoveryItemData.h"
#include "game/discovery/SongListDiscovery.h"
#include "game/discovery/search/RecentSearchStore.h"
#include "game/kit/Singleton.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/songlists/list/CellData.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

using namespace engine;

// ---------------------------------------------------------------- the views

void PreSearchScrollView::SetData() {
    SongList recent;
    for (const int id : RecentSearchStore::GetIds()) {
        if (SongPtr song = ConfigManager::Instance().Summary().GetSongDataItem(id)) recent.push_back(std::move(song));
    }
    _recentRow->Owner().SetActive(!recent.empty());
    LayoutNow(_recentRow->Owner().Parent() ? *_recentRow->Owner().Parent() : Owner());
    _recentRow->InitData(*data_->FindModel(E_DISCOVERY::RECENTLY_SEARCH), std::move(recent));
    _forYouRow->InitData(*data_->FindModel(E_DISCOVERY::PLAYLIST_FOR_YOU),
                         DiscoveryItemData::GetDiscoveredForYouData());
}

void SearchingScrollView::SetData(SearchResults results) {
    std::erase_if(results.artists,
                  [](const ArtistPtr& artist) { return DiscoveryExtension::GetSongsByArtist(*artist).empty(); });
    const bool hasSongs = !results.songs.empty();
    _searchDataEmpty->SetActive(!hasSongs && results.albums.empty() && results.artists.empty());
    _albumRow->Owner().SetActive(!results.albums.empty());
    _artistRow->Owner().SetActive(!results.artists.empty());
    _albumRow->InitData(*data_->FindModel(E_DISCOVERY::ALBUM), std::move(results.albums), handleSelectAlbumItem);
    _artistRow->InitData(*data_->FindModel(E_DISCOVERY::ARTIST), std::move(results.artists), handleSelectArtistItem);
    if (hasSongs) _scrollerController->SetData(SongRowsOf(results.songs), false);
    else _scrollerController->Clear();
    ShareHeight(hasSongs);
}

// The songs get half of the height, or all that the rows leave, but no more than they need.
void SearchingScrollView::ShareHeight(bool hasSongs) {
    constexpr float kOpenCard = 72;  // room for one card to open
    RectBox& rows = *_searchingScrollRect->Content();
    LayoutNow(rows.Owner());
    const bool hasRows = _albumRow->Owner().OwnActive() || _artistRow->Owner().OwnActive();
    const float all = RectBox::Need(Owner()).Height();
    const float wanted =
        std::min(_scrollerController->List().Length() + kOpenCard, std::max(all / 2, all - rows.Height()));
    const float songs = !hasSongs ? 0 : hasRows ? std::max(_minSongHeight, wanted) : all;
    RectBox::Need(_scrollerController->Owner()).SetInsets(0, 0, 0, all - songs);
    RectBox::Need(_searchingScrollRect->Owner()).SetInsets(0, songs, 0, 0);
    _searchingScrollRect->ScrollTo(Vec2(0));
}

// ---------------------------------------------------------------- the panel

void UGUI_Search::OnCreated() {
    TextField->changed += {this, &UGUI_Search::OnSearchTextFieldChange};
    _songListView->hideView = {*this, [this] { ShowOnly(*_searchingView); }};
    _searchingView->handleSelectAlbumItem = {*this, [this](const AlbumPtr& album, const DiscoveryCategory& model) {
                                                 ShowOnly(*_songListView);
                                                 _songListView->ShowAlbum(*album, model, false);
                                             }};
    _searchingView->handleSelectArtistItem = {*this, [this](const ArtistPtr& artist, const DiscoveryCategory& model) {
                                                  ShowOnly(*_songListView);
                                                  _songListView->ShowArtist(*artist, model, false);
                                              }};
    for (const MessageBusType type :
         {MessageBusType::SwitchGameMode, MessageBusType::SongListChanged, MessageBusType::AlbumChanged}) {
        messages_.Add(type, {*this, [this](const Message&) {
                                 SongListSearchCache::Instance().ResetState();
                                 if (_searchingView->Active()) OnSearchTextFieldChange(TextField->Text());
                             }});
    }
    const auto& request = Singleton::FeatureConfig().SongRequest;
    if (request.IsEnabled() && request.Config().AlternateIcon) _btnRequestIcon->sprite = request.Config().AlternateIcon;
}

void UGUI_Search::ShowOnly(const Component& view) {
    _inputFieldGO->SetActive(&view != _songListView.Get());
    for (const Component* one :
         std::array<const Component*, 3>{_preSearchView.Get(), _searchingView.Get(), _songListView.Get()}) {
        one->Owner().SetActive(one == &view);
    }
}

void UGUI_Search::ResetState() {
    SongListSearchCache::Instance().ResetState();
    search_.End(SongSearch::Finish::close_search_bar_or_navigate_away);
    TextField->SetTextSilently("");
}

void UGUI_Search::OnBtnClickTextField() {
    ScenePopupTracking::StoreCurrentPopup("search");
    DiscoveryCategory{.name = "search"}.Enter();
    OnClickTextFieldEvent();
    OnSearchTextFieldChange(TextField->Text());
    TextField->Focus();
}

void UGUI_Search::OnSearchTextFieldChange(const std::string& text) {
    const bool isBlank = Trim(text).empty();
    _btnClear->SetActive(!isBlank);
    if (_findIcon) _findIcon->SetActive(isBlank);
    if (isBlank) {
        ShowOnly(*_preSearchView);
        _preSearchView->SetData();
    } else {
        ShowOnly(*_searchingView);
        found_ = search_.Search(text, SongSearch::Panel::Current);
        _searchingView->SetData(found_);
        AskContentService(text);
    }
}

// It may know songs that the catalogue lacks.
void UGUI_Search::AskContentService(const std::string& text) {
    if (!ZrmHelper::Instance().UseKwd || !DeviceUtils::HasInternet()) return;
    const auto add = [self = Ref(this)](const SongList& songs, int, const std::string&, const std::string& keyword) {
        if (!self || self->TextField->Text() != keyword || !self->_searchingView->Active()) return;
        SongList& known = self->found_.songs;
        const std::size_t before = known.size();
        std::ranges::copy_if(songs, std::back_inserter(known),
                             [&](const SongPtr& song) { return !ContainsSong(known, *song); });
        if (known.size() > before) self->_searchingView->SetData(self->found_);
    };
    ZrmHelper::Instance().SearchSong(text, "", {}, add);
}

void UGUI_Search::OnBtnClickClearTxt() {
    search_.End(SongSearch::Finish::clear_search_bar);
    TextField->SetText("");
    TextField->Focus();
}

void UGUI_Search::OnBtnClickCancel() {
    MessageBus::Announce({MessageBusType::CancelSearch, {}});
    search_.End(SongSearch::Finish::close_search_bar_or_navigate_away);
    TextField->SetTextSilently("");
    TextField->Unfocus();
    ScenePopupTracking::RemoveCurrentPopup("search");
}

void UGUI_Search::GoBack() {
    if (_songListView->Owner().OwnActive()) _songListView->HideSongList();
    else OnBtnClickCancel();
}

void UGUI_Search::OnRequestBtnClicked() { SceneManager::OpenPopup(Scenes::RequestSongPopup); }

}  // namespace game

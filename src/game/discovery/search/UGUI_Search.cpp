#include "game/discovery/search/UGUI_Search.h"

#include "engine/base/text/Text.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Image.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/SceneManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/SearchListSongView.h"
#include "game/discovery/search/PreSearchScrollView.h"
#include "game/discovery/search/SearchingScrollView.h"
#include "game/kit/Singleton.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

using namespace engine;

// Tells analytics that songs are started from the search.
static void EnterSearch() { DiscoveryCategory{.name = "search"}.Enter(); }

void UGUI_Search::OnCreated() {
    TextField->changed += {this, &UGUI_Search::OnSearchTextFieldChange};
    _songListView->hideView = {*this, [this] {
                                   EnterSearch();
                                   ShowOnly(*_searchingView);
                                   if (isStale_) ShowFound();
                               }};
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
    EnterSearch();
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
        AskContentService(text);
        ShowFound();
    }
}

void UGUI_Search::ShowFound() {
    isStale_ = !_searchingView->Active();
    if (!isStale_) _searchingView->SetData(found_, isAsking_);
}

// It may know songs that the catalogue lacks. Those that it has found before are on the phone, and stand in for an
// answer that does not come, or takes long.
void UGUI_Search::AskContentService(const std::string& text) {
    constexpr double kPatience = 4;  // seconds
    patience_.Kill();
    isAsking_ = ZrmHelper::Instance().UseKwd && DeviceUtils::HasInternet();
    if (!isAsking_) return;
    const auto answered = [self = Ref(this), text](const SongList& songs) {
        if (!self || self->TextField->Text() != text) return;
        self->patience_.Kill();
        self->isAsking_ = false;
        self->AddFound(songs);
    };
    ZrmHelper::Instance().SearchSong(
        text, "", [=](const std::string&) { answered(SongSearch::FoundBefore(text)); },
        [=](const SongList& songs, int, const std::string&, const std::string&) { answered(songs); });
    patience_ = After(kPatience, {*this, [this, text] { AddFound(SongSearch::FoundBefore(text)); }}).SetUnscaled();
}

void UGUI_Search::AddFound(const SongList& songs) {
    SongList& known = found_.songs;
    const std::size_t before = known.size();
    std::ranges::copy_if(songs, std::back_inserter(known),
                         [&](const SongPtr& song) { return !ContainsSong(known, *song); });
    if (before == 0 || known.size() > before) ShowFound();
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

#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/ui/widgets/TextField.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/discovery/search/SongSearch.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace engine {
class CanvasGroup;
class Image;
class ScrollView;
}  // namespace engine

namespace game {

class DiscoveryItemData;
class ScrollerController;
class SearchListSongView;

// What the player sees before typing: the songs last opened from a search, and those picked for them.
class PreSearchScrollView : public engine::Component, public Injected<PreSearchScrollView> {
public:
    engine::Ref<FY_SongScrollView> _recentRow, _forYouRow;

    void Construct(DiscoveryItemData& discoveryItemData) { data_ = &discoveryItemData; }
    void SetData();
    DESCRIBED(PreSearchScrollView, _recentRow, _forYouRow)

private:
    DiscoveryItemData* data_ = nullptr;
};

// The live results: song cards, and below them a row of albums and one of artists. Both parts scroll, and share the
// height.
class SearchingScrollView : public engine::Component, public Injected<SearchingScrollView> {
public:
    engine::Ref<ScrollerController> _scrollerController;
    engine::Ref<engine::ScrollView> _searchingScrollRect;  // of the rows
    engine::Ref<FY_AlbumScrollview> _albumRow;
    engine::Ref<ArtistSearchScrollview> _artistRow;
    engine::Ref<engine::Entity> _searchDataEmpty;
    float _minSongHeight = 200;

    BaseSearchItem<ConfigSongPackItem>::OnClick handleSelectAlbumItem;
    BaseSearchItem<ConfigArtistDiscoveryItem>::OnClick handleSelectArtistItem;

    void Construct(DiscoveryItemData& discoveryItemData) { data_ = &discoveryItemData; }
    void SetData(SearchResults results);
    DESCRIBED(SearchingScrollView, _scrollerController, _searchingScrollRect, _albumRow, _artistRow, _searchDataEmpty,
              _minSongHeight)

private:
    void ShareHeight(bool hasSongs);
    DiscoveryItemData* data_ = nullptr;
};

// The search half of discovery: a text field over one of three views.
class UGUI_Search : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> searchGroup;
    engine::Ref<engine::TextField> TextField;
    engine::Ref<engine::Entity> _inputFieldGO, _btnClear, _findIcon;
    engine::Ref<engine::Image> _btnRequestIcon;
    engine::Ref<PreSearchScrollView> _preSearchView;
    engine::Ref<SearchingScrollView> _searchingView;
    engine::Ref<SearchListSongView> _songListView;
    engine::Event<> OnClickTextFieldEvent;  // a search starts

    void ResetState();
    void OnBtnClickTextField();
    void OnBtnClickClearTxt();
    void OnBtnClickCancel();
    void OnRequestBtnClicked();
    void GoBack();

    DESCRIBED(UGUI_Search, searchGroup, TextField, _inputFieldGO, _btnClear, _findIcon, _btnRequestIcon, _preSearchView,
              _searchingView, _songListView, OnBtnClickTextField, OnBtnClickClearTxt, OnBtnClickCancel,
              OnRequestBtnClicked)

private:
    void OnCreated() override;
    void OnAppPaused() override { SongSearch::LogSongSearch(SongSearch::Finish::close_search_bar_or_navigate_away); }
    void OnSearchTextFieldChange(const std::string& text);
    void AskContentService(const std::string& text);
    void ShowOnly(const engine::Component& view);

    SearchResults found_;
    SongSearch search_;
    MessageSubscriptions messages_;
};

}  // namespace game

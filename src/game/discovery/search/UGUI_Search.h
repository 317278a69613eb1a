#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/ui/widgets/TextField.h"
#include "game/discovery/search/SongSearch.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine

namespace game {

class PreSearchScrollView;
class SearchListSongView;
class SearchingScrollView;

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
    void AddFound(const SongList& songs);
    void ShowFound();
    void ShowOnly(const engine::Component& view);

    SearchResults found_;
    bool isAsking_ = false;   // the content service was asked for the text in the field
    bool isStale_ = false;    // its answer came while another view was shown
    engine::Tween patience_;  // ends the wait for the content service
    SongSearch search_;
    MessageSubscriptions messages_;
};

}  // namespace game

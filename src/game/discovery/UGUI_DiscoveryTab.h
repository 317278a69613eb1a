#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class CanvasGroup;
}  // namespace engine

namespace game {

class DiscoveryFY_Panel;
class DiscoveryItemData;
class FY_AlbumScrollview;
class ScrollViewTabHome;
class SearchListSongView;
class SongVideoLargeItem;
class SongVideoScrollview;
class TabScrollView;

enum class ShowGroup : int { TapGroup = 0, ForYouGroup = 1, ListSongGroup = 2, AlbumGroup = 3 };

DESCRIBED_ENUM(ShowGroup, TapGroup, ForYouGroup, ListSongGroup, AlbumGroup)

// The browsing half of discovery: "For you" and a tab for each genre, the pages that open from them, and the large
// video preview.
class UGUI_DiscoveryTab : public engine::Component, public Injected<UGUI_DiscoveryTab> {
public:
    engine::Ref<engine::CanvasGroup> tabGroup;
    engine::Ref<ScrollViewTabHome> _scrollViewTab;
    engine::Ref<TabScrollView> _difficultyTab;
    engine::OrderedMap<ShowGroup, engine::Ref<engine::Entity>> _panelDict;
    std::vector<engine::Ref<engine::Entity>> _bars;  // hidden while a page is open
    engine::Ref<DiscoveryFY_Panel> _forYouPanel;
    engine::Ref<SongVideoScrollview> _songVideoPanel;  // above a genre's songs
    engine::Ref<SearchListSongView> _songsView;        // a genre's songs
    engine::Ref<SearchListSongView> _songListView;     // the songs of an album, or all songs of a row
    engine::Ref<FY_AlbumScrollview> _allAlbums;
    engine::Ref<engine::Entity> _songPreviewItemGO;
    engine::Ref<SongVideoLargeItem> _songPreviewItem;

    void Construct(DiscoveryItemData& discoveryItemData) { data_ = &discoveryItemData; }
    void ResetTab();
    void EnterTab() const;
    // --- links; one that leads to nothing changes nothing
    void OpenAlbum(const std::string& id);
    void OpenGenre(const std::string& genre);
    void OpenArtist(const std::string& id);
    void OpenDifficulty(const std::string& name);
    void ShowPreGroup();
    void HideSongVideoPreview();
    bool GoBack();  // false: nothing was open

    DESCRIBED(UGUI_DiscoveryTab, tabGroup, _scrollViewTab, _difficultyTab, _panelDict, _bars, _forYouPanel,
              _songVideoPanel, _songsView, _songListView, _allAlbums, _songPreviewItemGO, _songPreviewItem,
              ShowPreGroup, HideSongVideoPreview)

private:
    void OnFirstFrame() override;
    void InitScrollview();
    void OnGenreTabClicked(const std::string& key);
    void SelectTab(std::size_t tab);
    void DifficultyStateChanged(DifficultyState state);
    void SwitchToGroup(ShowGroup target, bool addToStack);
    void ShowAlbumItem(const AlbumPtr& album, const DiscoveryCategory& model);
    void OnClickSongVideo(const SongPtr& song, const DiscoveryCategory& model);

    DiscoveryItemData* data_ = nullptr;
    std::vector<GenreDataModel> genres_;       // the genre of each tab from 1 on
    std::size_t selectedSongTab_ = 0;          // 0 is "For you"
    std::vector<ShowGroup> showGroupStack_;    // a tab, and the pages opened from it
    engine::Ref<SongVideoScrollview> lender_;  // the row whose video player the large preview has borrowed
    MessageSubscriptions messages_;
    bool isInit_ = false;
};

}  // namespace game

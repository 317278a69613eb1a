#pragma once
#include "engine/scene/Entity.h"
#include "game/home/tabs/ITabContent.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/songlists/list/ScrollerController.h"

namespace engine {
class Graphic;
}  // namespace engine

namespace game {

class ISongFilterStrategy;
class ScrollViewTabHome;
class SignalBus;
struct HomeRowSources;
struct OnClickSongCardSignal;
struct ScrollToSongCardAnimSignal;
struct SongUnlockSignal;

// The song list of the home tab, below a strip of filter tabs. It is built anew whenever what it shows changes, and
// keeps its place meanwhile; so it does over a play.
class UGUI_Home : public engine::Component, public INavigableContent, public Injected<UGUI_Home> {
public:
    static std::string& selectedSongTab();  // the key of the filter tab, for the whole run
    static bool AreTabsHidden();            // by the configuration: all songs are in one list then

    engine::Ref<ScrollerController> songListScrollerController;    // none: the first one among the children
    engine::OrderedMap<TypeCell, CellItemInfo> ownCells;           // kinds of rows that other lists do not have
    engine::OrderedMap<TypeCell, CellItemInfo> cellsOfLowScreens;  // replace those of ownCells on low screens
    engine::Ref<ScrollViewTabHome> scrollViewTab;
    engine::Ref<engine::Entity> searchButton, searchBar;  // beside the tabs, and in their place when they are hidden
    engine::Ref<engine::Graphic> dragHandler;             // the scroll handle: fades when the list is first shown
    float scrollHandlerFadeDelay = 0;

    void Construct(Container& resolver, SignalBus* signalBus);
    // "SONG_LIST" and a content id: succeeds when the list has that song.
    void Navigate(const NavigateData& data) override;
    void OnFilterChange(const std::string& key);
    bool IsCurrentSongExpanded(int songId) const { return songId == _currentExpandedIdSong; }
    void Rebuild();

    DESCRIBED(UGUI_Home, songListScrollerController, ownCells, cellsOfLowScreens, scrollViewTab, searchButton,
              searchBar, dragHandler, scrollHandlerFadeDelay)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

    void InitTabs();
    void RefreshTabs();
    void HideCategoryBar() const;
    ISongFilterStrategy* StrategyOf(const std::string& key) const;
    SongList SongsOfTab() const;
    void AddSongOfTheDay(HomeRowSources& sources) const;
    bool IsScreenLow() const;
    void InitSongDataItem();
    void RefreshSongList();
    void ChooseNextSong(const SongList& songs);
    void FireQuickPlaySong() const;
    engine::Routine FollowNetwork();
    void NoteOpenCard(int songId, bool isChosen);  // -1: none is open
    void PlayOpenCard() const;
    bool ScrollToSong(const ScrollToSongCardAnimSignal& signal);
    void ForgetFilteredSongs() const;
    int GetIndexByZrmID(const std::string& zrmId) const;
    engine::Routine ExpandSongOfTheDay();
    engine::Routine KeepPlace(bool hasResult);
    engine::Routine ScrollOnAllTab(ScrollToSongCardAnimSignal signal);

    void OnSongListChanged(const Message&);
    void OnSongWon(const Message& message);
    void RenewSongOfTheDay();
    void OnClickSongCard(const OnClickSongCardSignal& signal);
    void OnSongUnlock(const SongUnlockSignal& signal);
    void OnScrollToSong(const ScrollToSongCardAnimSignal& signal);

    Container* _resolver = nullptr;
    SignalBus* _signalBus = nullptr;
    std::vector<ISongFilterStrategy*> strategies_;       // the lists with a tab of their own, in the order of the tabs
    engine::OrderedMap<std::string, std::string> tabs_;  // labels by key, as the strip shows them
    CellList mSongDataItem;
    std::optional<NavigateData> navigateData;
    SongPtr nextSong_;  // whose turn it is
    int _currentExpandedIdSong = -1;
    bool isOpenedByPlayer_ = false, isSongOfTheDayOpen_ = false;  // that card
    bool isInit = false, isListViewInited = false, _hasExpandedOnce = false;
    MessageSubscriptions always_;
    SubscriptionBag signals_;
    bool isStale_ = false;  // the songs changed while it was hidden
    bool isResultSeen_ = false;
};

}  // namespace game

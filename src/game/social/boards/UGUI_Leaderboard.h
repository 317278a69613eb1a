#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/social/LeaderboardServices.h"
#include "game/social/SocialHelpers.h"

namespace engine {
class ListCell;
class VirtualList;
}  // namespace engine

namespace game {

class FilterTab;
class LeaderboardItem;

// The home screen's ranking tab: a podium, the other players, and the player's own row.
class UGUI_Leaderboard : public engine::Component {
public:
    std::vector<engine::Ref<LeaderboardItem>> _top3UIList;  // the winner first
    engine::Ref<engine::VirtualList> _loopListView;
    std::vector<engine::Ref<FilterTab>> _listTabs;  // for the world and for the player's country
    std::map<TimeScope, engine::Ref<FilterTab>> _listTimeScopeTabs;
    engine::Ref<LeaderboardItem> _leaderboardItemSelf;
    engine::Ref<engine::Entity> _loadingIndicator;
    engine::Ref<engine::Label> _message;  // says why a board is empty
    engine::Ref<engine::Entity> _prize;   // shown in place of the podium while the board is empty
    engine::Ref<engine::Image> _sortIcon, _countryFlag;

    void OnRegionTabChange(int tabId);
    void OnTimeScopeTabChange(int scopeIndex);
    void OnSortSelectionClick() const;

    DESCRIBED(UGUI_Leaderboard, _top3UIList, _loopListView, _listTabs, _listTimeScopeTabs, _leaderboardItemSelf,
              _loadingIndicator, _message, _prize, _sortIcon, _countryFlag, OnRegionTabChange, OnTimeScopeTabChange,
              OnSortSelectionClick)

private:
    void OnCreated() override { SetupTimeScopeTab(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void SetupTimeScopeTab();
    void OnSortCriteriaChanged(LeaderboardSortCriteria) { RefreshData(); }
    void RefreshData();
    engine::Routine LoadLeaderboard();
    void UpdateLeaderboard(LeaderboardServices::Items board);
    engine::ListCell* OnGetItemByIndex(engine::VirtualList& list, int index) const;
    void LogTabClickAnalytics() const;
    engine::Routine TrackEngagementTime() const;

    LeaderboardServices::Items _leaderboardData;  // without the player, unless on the podium
    int _currentTabId = 0;
    TimeScope _currentTimeScope = TimeScope::Daily;
    engine::Started loading_;
    LatePicture flag_;
};

}  // namespace game

#pragma once
#include "engine/motion/Tween.h"
#include "game/social/LeaderboardServices.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/views/SVView.h"

namespace engine {
class ListCell;
class ScrollView;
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
    std::vector<engine::Ref<FilterTab>> _listTabs;  // the world, the player's country
    std::map<TimeScope, engine::Ref<FilterTab>> _listTimeScopeTabs;
    engine::Ref<LeaderboardItem> _leaderboardItemSelf;
    engine::Ref<engine::Entity> _loadingIndicator;
    engine::Ref<engine::Label> _message;  // says why a board is empty
    engine::Ref<engine::Entity> _prize;   // stands where nobody does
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

// Offers the five things that a leaderboard can be sorted by.
class LeaderboardSortSelectionPopup : public SVView {
public:
    std::vector<engine::Ref<engine::Entity>> _selectionMarks;  // by criterion

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override { OnClose(); }
    void OnSelect(int criteria);
    DESCRIBED(LeaderboardSortSelectionPopup, _selectionMarks, OnSelect)
};

// Shows the player's row rising past rivals. Its data is a RankUpPopupData.
class LeaderboardRankupPopup : public SVView {
public:
    engine::Ref<engine::Label> _titleText;
    engine::Ref<engine::Entity> _rowsContainer, _rowTemplate;
    engine::Ref<engine::ScrollView> _scrollRect;
    float _liftScaleAmount = 1.1f;
    float _liftDuration = 0.3f, _scrollDuration = 1.5f, _landDuration = 0.3f;

    void OnSet(const engine::Any& given) override;
    void OnAfterShow() override;
    void OnClose() override;
    void OnKeyBack() override { OnClose(); }
    void GoToLeaderboard();

    DESCRIBED(LeaderboardRankupPopup, _titleText, _rowsContainer, _rowTemplate, _scrollRect, _liftScaleAmount,
              _liftDuration, _scrollDuration, _landDuration, GoToLeaderboard)

private:
    LeaderboardItem& AddRow(const LeaderboardServices::Entry& item) const;
    engine::Vec2 ScrollThatCenters(const LeaderboardItem& row) const;
    void AnimateRankTransition();

    RankUpPopupData _popupData;
    LeaderboardServices::Entry own_;
    engine::Ref<LeaderboardItem> _oldRankItem, _newRankItem;
    engine::Tween _rankUpAnimationSequence;
    bool _isNavigatingToLeaderboard = false;
};

}  // namespace game

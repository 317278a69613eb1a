#include "game/social/boards/UGUI_Leaderboard.h"

#include "engine/ui/list/VirtualList.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/home/list/FilterTab.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/boards/LeaderboardItem.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

using Item = LeaderboardServices::Entry;

using Sorting = LeaderboardSortSelectionManager;

constexpr int kPodium = 3;

LeaderboardServices::Items::iterator FindOwn(LeaderboardServices::Items& board) {
    return std::ranges::find(board, UserProfileServices::FirebaseId(), &Item::firebaseId);
}

}  // namespace

void UGUI_Leaderboard::SetupTimeScopeTab() {
    const LeaderboardConfig& config = Singleton::FeatureConfig().Leaderboard.Config();
    const auto isOffered = [&](TimeScope scope) { return config.IsTabActive(LeaderboardServices::NameOf(scope)); };
    const auto first = std::ranges::find_if(_listTimeScopeTabs, [&](const auto& tab) { return isOffered(tab.first); });
    _currentTimeScope = first == _listTimeScopeTabs.end() ? TimeScope::AllTime : first->first;
    for (const auto& [scope, tab] : _listTimeScopeTabs)
        tab->Owner().SetActive(isOffered(scope) || scope == _currentTimeScope);
}

void UGUI_Leaderboard::OnEnabled() {
    Sorting::OnSortCriteriaChanged() += {this, &UGUI_Leaderboard::OnSortCriteriaChanged};
    flag_.ShowFlag(_countryFlag, TheProfile().country);
    RefreshData();
    Start(TrackEngagementTime());
}

void UGUI_Leaderboard::OnDisabled() {
    Sorting::OnSortCriteriaChanged() -= {this, &UGUI_Leaderboard::OnSortCriteriaChanged};
}

void UGUI_Leaderboard::OnRegionTabChange(int tabId) {
    _currentTabId = tabId;
    RefreshData();
    LogTabClickAnalytics();
}

void UGUI_Leaderboard::OnTimeScopeTabChange(int scopeIndex) {
    _currentTimeScope = static_cast<TimeScope>(scopeIndex);
    RefreshData();
    LogTabClickAnalytics();
}

void UGUI_Leaderboard::OnSortSelectionClick() const { SceneManager::OpenPopup(Scenes::LeaderboardSortSelectionPopup); }

// A board that is still on its way is given up, so it can never show under another tab.
void UGUI_Leaderboard::RefreshData() {
    for (int id = 0; const auto& tab : _listTabs) tab->SetActive(id++ == _currentTabId);
    for (const auto& [scope, tab] : _listTimeScopeTabs) tab->SetActive(scope == _currentTimeScope);
    if (_sortIcon) _sortIcon->sprite = Sorting::IconOf(Sorting::CurrentSortCriteria());
    if (loading_.run) loading_.End();
    loading_ = Start(LoadLeaderboard());
}

engine::Routine UGUI_Leaderboard::LoadLeaderboard() {
    UpdateLeaderboard({});
    Say(_message, "");
    SetActiveIfNotNull(_prize, false);
    SetActiveIfNotNull(_loadingIndicator, true);
    const std::string region = _currentTabId == 0 ? LeaderboardServices::kGlobal : TheProfile().country;
    auto board =
        co_await LeaderboardServices::GetLeaderboard(Sorting::CurrentSortCriteria(), _currentTimeScope, region);
    if (_currentTimeScope == TimeScope::AllTime && !board.items.empty() && FindOwn(board.items) == board.items.end()) {
        // The server lists the first hundred. Who comes after them has a rank, too.
        const auto own = co_await LeaderboardServices::GetLeaderboard(Sorting::CurrentSortCriteria(), _currentTimeScope,
                                                                      region, true);
        std::ranges::copy(own.items, std::back_inserter(board.items));
    }
    SetActiveIfNotNull(_loadingIndicator, false);
    UpdateLeaderboard(board.items);
    SetActiveIfNotNull(_prize, board.items.empty());
    if (!board.error.empty()) {
        Say(_message, LocalizationData::Get(_currentTimeScope == TimeScope::AllTime ? "127" : "social.noBoard"));
        co_return LogV2::LogWarning(board.error);
    }
    if (board.items.empty()) Say(_message, LocalizationData::Get("126"));
    co_await engine::Seconds(3);
    AnalyticsHelper::LogLeaderboardEngagement();
}

void UGUI_Leaderboard::UpdateLeaderboard(LeaderboardServices::Items board) {
    const LeaderboardSortCriteria criteria = Sorting::CurrentSortCriteria();
    Item own = LeaderboardServices::OwnItem();
    if (const auto listed = FindOwn(board); listed != board.end()) {
        own.rank = listed->rank;
        own.rankPercentage = listed->rankPercentage;
        *listed = own;  // the board may be older than the player's name, picture and stars
    }
    std::ranges::stable_sort(board, std::greater(), [&](const Item& item) { return item.customInfo.Of(criteria); });
    for (int rank = 0; Item & item : board) item.rank = ++rank;
    if (const auto found = FindOwn(board); found != board.end()) {
        // A player whom the server counted below all that it lists, and who still has less than each of them, keeps
        // that place: others stand between.
        const bool isBelowList = own.rank > std::ssize(board) && found + 1 == board.end();
        if (!isBelowList) own.rank = found->rank;
        if (own.rank > kPodium) board.erase(found);
    }
    _leaderboardData = std::move(board);

    for (std::size_t place = 0; place < _top3UIList.size(); ++place) {
        _top3UIList[place]->Owner().SetActive(place < _leaderboardData.size());
        if (place < _leaderboardData.size()) _top3UIList[place]->Show(_leaderboardData[place]);
    }
    _loopListView->Show(std::max(0, static_cast<int>(_leaderboardData.size()) - kPodium),
                        {this, &UGUI_Leaderboard::OnGetItemByIndex});
    if (_leaderboardItemSelf) _leaderboardItemSelf->Show(own, true);
}

engine::ListCell* UGUI_Leaderboard::OnGetItemByIndex(engine::VirtualList& list, int index) const {
    if (index + kPodium >= std::ssize(_leaderboardData)) return nullptr;
    engine::ListCell& cell = list.Take();
    cell.Owner().Get<LeaderboardItem>()->Show(_leaderboardData[static_cast<std::size_t>(index + kPodium)]);
    return &cell;
}

void UGUI_Leaderboard::LogTabClickAnalytics() const {
    AnalyticsHelper::LogNormalAnalytic("button_click", "leaderboard_" + LeaderboardServices::NameOf(_currentTimeScope),
                                       _currentTabId == 0 ? "global" : "national");
}

engine::Routine UGUI_Leaderboard::TrackEngagementTime() const {
    co_await engine::Seconds(5);
    AnalyticsHelper::LogPairs("leaderboard_engage");
}

}  // namespace game

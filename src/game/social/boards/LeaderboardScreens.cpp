#include "game/social/boards/LeaderboardScreens.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/Format.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/LayoutItem.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/list/VirtualList.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/home/SmoothSwichScene.h"
#include "game/home/list/ScrollViewTabHome.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/NavigationService.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/boards/LeaderboardItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

using Item = LeaderboardServices::Entry;
using Sorting = LeaderboardSortSelectionManager;

constexpr int kPodium = 3;

}  // namespace

// --- the tab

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
    const auto board =
        co_await LeaderboardServices::GetLeaderboard(Sorting::CurrentSortCriteria(), _currentTimeScope, region);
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
    std::ranges::stable_sort(board, std::greater(), [&](const Item& item) { return item.customInfo.Of(criteria); });
    for (int rank = 0; Item & item : board) item.rank = ++rank;

    Item own = LeaderboardServices::OwnItem();
    if (const auto found = std::ranges::find(board, own.firebaseId, &Item::firebaseId); found != board.end()) {
        own.rank = found->rank;
        own.rankPercentage = found->rankPercentage;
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

// --- sorting

void LeaderboardSortSelectionPopup::OnSet(const engine::Any&) {
    const int current = static_cast<int>(Sorting::CurrentSortCriteria());
    for (int criteria = 0; const auto& mark : _selectionMarks) mark->SetActive(criteria++ == current);
}

void LeaderboardSortSelectionPopup::OnSelect(int criteria) {
    Sorting::SetCurrentSortCriteria(static_cast<LeaderboardSortCriteria>(criteria));
    OnSet({});
    OnClose();
}

// --- rising

void LeaderboardRankupPopup::OnSet(const engine::Any& given) {
    _isNavigatingToLeaderboard = false;
    _rankUpAnimationSequence.Kill();
    _oldRankItem = _newRankItem = nullptr;
    const auto* move = given.Find<RankUpPopupData>();
    if (!move || move->LeaderboardSlice.empty()) return OnClose();
    _popupData = *move;
    Say(_titleText, LocalizationData::Fill("social.rankUp", {{"{0}", move->NewRank}}));

    for (engine::Entity* row : _rowsContainer->Children()) engine::Destroy(*row);
    engine::Ref<LeaderboardItem> lowest;
    for (const Item& item : move->LeaderboardSlice) {
        LeaderboardItem& row = AddRow(item);
        if (item.rank == move->OldRank) _oldRankItem = row;
        if (!row.IsSelf) lowest = row;
        if (!row.IsSelf || item.rank != move->NewRank) continue;
        _newRankItem = row;
        own_ = item;
    }
    if (!_oldRankItem) _oldRankItem = lowest;  // the player was below everybody
    engine::LayoutNow(Owner());
    if (_oldRankItem) _scrollRect->ScrollTo(ScrollThatCenters(*_oldRankItem));
}

LeaderboardItem& LeaderboardRankupPopup::AddRow(const Item& item) const {
    LeaderboardItem& row = *engine::Copy(*_rowTemplate, _rowsContainer.Get()).Get<LeaderboardItem>();
    row.Show(item, true, LeaderboardSortCriteria::StarCount);
    return row;
}

engine::Vec2 LeaderboardRankupPopup::ScrollThatCenters(const LeaderboardItem& row) const {
    const engine::RectBox& content = engine::RectBox::Need(*_rowsContainer);
    const float depth =
        content.Area().Top() - _rowsContainer->ToLocal(engine::RectBox::Need(row.Owner()).WorldCenter()).y;
    const float view = engine::RectBox::Need(_scrollRect->Owner()).Height();
    return {0, std::clamp(depth - view / 2, 0.0f, std::max(0.0f, content.Height() - view))};
}

void LeaderboardRankupPopup::OnAfterShow() {
    SVView::OnAfterShow();
    if (_oldRankItem && _newRankItem) return AnimateRankTransition();
    LogV2::LogWarning(engine::Format("Cannot start animation. oldRankItem is Null: {0}, newRankItem is Null: {1}",
                                     !_oldRankItem, !_newRankItem));
}

void LeaderboardRankupPopup::AnimateRankTransition() {
    engine::LayoutNow(Owner());
    _scrollRect->ScrollTo(ScrollThatCenters(*_oldRankItem));
    const engine::Ref<LeaderboardItem> copy = AddRow(own_), from = _oldRankItem, to = _newRankItem;
    engine::Entity& moving = copy->Owner();
    moving.GetOrAdd<engine::LayoutItem>().ignored = true;
    engine::RectBox::Need(moving).SetSize(engine::RectBox::Need(from->Owner()).Size());
    moving.SetLocalPosition(from->Owner().LocalPosition());
    copy->SetRankText(_popupData.OldRank);
    from->SetContentVisible(false);
    to->SetContentVisible(false);

    using engine::Ease;
    engine::ScrollView& view = *_scrollRect;
    const auto countDown = [copy](float rank) { copy->SetRankText(static_cast<int>(engine::RoundToEven(rank))); };
    _rankUpAnimationSequence =
        engine::Sequence()
            .Append(engine::ScaleTo(moving, _liftScaleAmount, _liftDuration).SetEase(Ease::OutCubic))
            .Append(engine::MoveLocalTo(moving, to->Owner().LocalPosition(), _scrollDuration).SetEase(Ease::InOutSine))
            .Join(engine::TweenOf<engine::Vec2>(
                      view, [&view] { return view.Scroll(); }, [&view](engine::Vec2 at) { view.ScrollTo(at); },
                      ScrollThatCenters(*to), _scrollDuration)
                      .SetEase(Ease::InOutSine))
            .Join(engine::TweenOf<float>(
                      *copy, [old = _popupData.OldRank] { return static_cast<float>(old); }, countDown,
                      static_cast<float>(_popupData.NewRank), _scrollDuration)
                      .SetEase(Ease::Linear))
            .Append(engine::ScaleTo(moving, 1, _landDuration).SetEase(Ease::InCubic))
            .SetLife(*this)
            .OnKill([copy, from, to] {
                if (copy) engine::Destroy(copy->Owner());
                if (from) from->SetContentVisible(true);
                if (to) to->SetContentVisible(true);
            });
}

void LeaderboardRankupPopup::OnClose() {
    _rankUpAnimationSequence.Kill();
    if (!_isNavigatingToLeaderboard) AnalyticsHelper::LogNormalAnalytic("button_click", "leaderboard_popup", "close");
    SVView::OnClose();
}

void LeaderboardRankupPopup::GoToLeaderboard() {
    _isNavigatingToLeaderboard = true;
    AnalyticsHelper::LogNormalAnalytic("button_click", "leaderboard_popup", "open");
    NavigationService::Instance().SetUpNavigateData(NavigateData{MergeSceneType::LEADERBOARD});
    OnClose();
    SmoothSwichScene::Instance().ShowFunc([] { SceneManager::OpenScene(Scenes::MergeSceneUI_3); });
}

}  // namespace game

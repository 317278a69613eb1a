#include "game/social/boards/LeaderboardRankupPopup.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/Format.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/layout/LayoutItem.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/home/HomeHelpers.h"
#include "game/home/SmoothSwichScene.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/NavigationService.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/social/boards/LeaderboardItem.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

using Item = LeaderboardServices::Entry;

}  // namespace

void LeaderboardRankupPopup::OnSet(const engine::Any& given) {
    _isNavigatingToLeaderboard = false;
    _rankUpAnimationSequence.Kill();
    _oldRankItem = _newRankItem = nullptr;
    const auto* move = given.Find<RankUpPopupData>();
    if (!move || move->LeaderboardSlice.empty()) return OnClose();
    LeaderboardServices::NoteRankUpShown();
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
    OnClose();
    if (SceneManager::CurrentScene() == Scenes::MergeSceneUI_3) return GoToTab(MergeSceneType::LEADERBOARD);
    NavigationService::Instance().SetUpNavigateData(NavigateData{MergeSceneType::LEADERBOARD});
    SmoothSwichScene::Instance().ShowFunc([] { SceneManager::OpenScene(Scenes::MergeSceneUI_3); });
}

}  // namespace game

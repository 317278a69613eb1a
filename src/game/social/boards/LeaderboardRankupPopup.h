#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "game/social/LeaderboardServices.h"
#include "game/ui/views/SVView.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

class LeaderboardItem;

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

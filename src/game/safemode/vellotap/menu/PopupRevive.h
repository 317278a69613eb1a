#pragma once
#include "game/safemode/vellotap/popups/PopupUI.h"

namespace game::vellotap {

class ScoreModel;

// The player's life is over: go on, for free, or give up.
class PopupRevive final : public PopupUI<PopupRevive> {
public:
    engine::Ref<engine::Button> btnConfirm, btnCancel;
    engine::Ref<engine::Entity> _objIconAds;
    std::shared_ptr<ScoreModel> _scoreModel;  // the play's result so far, for players who give up
    void SetData(std::shared_ptr<ScoreModel> scoreModel) { _scoreModel = std::move(scoreModel); }
    void OnBtnConfirmClick();
    void OnBtnCancelClick();
    DESCRIBED(PopupRevive, btnConfirm, btnCancel, _objIconAds)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;

    bool isAnswered_ = false;
};

}  // namespace game::vellotap

/*
 * Works through a queue of rewards, showing one at a time. OnSet takes the model and presents the
 * first reward; each tap runs its action and moves on, and closes the popup once the queue is
 * empty. Derived popups add their own looks by overriding Present.
 */
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/rewards/songs/RewardPopupModel.h"
#include "game/ui/views/SVView.h"

namespace game {

// The base of GlobalRewardPopup and SingleRewardPopup: the queue of rewards, and the two buttons that work through it.
class RewardQueuePopup : public SVView {
public:
    engine::Ref<engine::Label> _rewardTitle, _subText;
    engine::Ref<engine::Image> _rewardIcon;

    void OnSet(const engine::Any& given) override {
        model_ = given.Or(RewardPopupModel());
        userWantToPlay_ = false;
        // An empty queue does not close the popup here; the next tap does.
        if (!model_.Rewards.empty()) ProcessNextRewardOrClose();
    }
    void OnKeyBack() override { OnCloseButtonClick(); }
    void OnClose() override {
        SVView::OnClose();
        // ResultAction is emptied before it runs, so a second OnClose does not report again.
        if (const auto result = std::exchange(model_.ResultAction, nullptr)) result(userWantToPlay_);
    }
    void OnPlayButtonClick() {
        // Stored before Answer, which may close the popup and report it. A later tap on close does
        // not take it back.
        userWantToPlay_ = ReportsPlay();
        Answer(model_.ClaimAction);
    }
    void OnCloseButtonClick() { Answer(model_.CloseAction); }
    void ProcessNextRewardOrClose() {
        if (model_.Rewards.empty()) return OnClose();
        const RewardModel reward = std::move(model_.Rewards.front());
        model_.Rewards.pop();
        Present(reward);
    }
    DESCRIBED(RewardQueuePopup, _rewardTitle, _subText, _rewardIcon, OnPlayButtonClick, OnCloseButtonClick,
              ProcessNextRewardOrClose)

protected:
    virtual bool ReportsPlay() const { return false; }
    virtual void Present(const RewardModel& reward) {
        _rewardTitle->SetText(reward.Title);
        _subText->SetText(reward.SubText);
        // The default goes in first, or the previous reward's cover would stay while the new one
        // loads or if there is none.
        _rewardIcon->sprite = Singleton::GameInfo().DefaultSongCover();
        if (reward.GetCoverImageAction) reward.GetCoverImageAction(*_rewardIcon);
    }
    bool userWantToPlay_ = false;

private:
    void Answer(const engine::Delegate<void()>& action) {
        if (isClosing) return;
        if (action) action();
        ProcessNextRewardOrClose();
    }
    RewardPopupModel model_;
};

}  // namespace game

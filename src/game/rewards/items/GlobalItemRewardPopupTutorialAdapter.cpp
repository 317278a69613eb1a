/*
 * Takes tutorial data from the reward controller's event, sets up the step binding with it and
 * passes the step's calls on to the sender's callbacks. Between Initialize and OnClose the handler
 * is attached to one controller.
 */
#include "game/rewards/items/GlobalItemRewardPopupTutorialAdapter.h"

#include "game/tutorial/steps/UITutorialStepBinding.h"

namespace game {

void GlobalItemRewardPopupTutorialAdapter::Initialize(engine::Ref<GlobalItemRewardController> controller) {
    // Detaching first keeps a second Initialize from leaving the handler on the old controller or
    // adding it twice.
    OnClose();
    controller_ = controller;
    if (controller_) controller_->TutorialDataHandler += Handler();
}

void GlobalItemRewardPopupTutorialAdapter::OnClose() {
    // Empty data drops the callbacks and resets the binding, so nothing carries over to the next
    // popup.
    HandleTutorialDataReceived({});
    if (controller_) controller_->TutorialDataHandler -= Handler();
}

void GlobalItemRewardPopupTutorialAdapter::OnStepInteract() { Tell(data_.OnInteract); }

void GlobalItemRewardPopupTutorialAdapter::OnStepStart() { Tell(data_.OnStartStep); }

void GlobalItemRewardPopupTutorialAdapter::OnResetState() { Tell(data_.OnResetState); }

engine::Delegate<void(const TutorialData&)> GlobalItemRewardPopupTutorialAdapter::Handler() {
    return {this, &GlobalItemRewardPopupTutorialAdapter::HandleTutorialDataReceived};
}

void GlobalItemRewardPopupTutorialAdapter::HandleTutorialDataReceived(const TutorialData& data) {
    data_ = data;
    if (!_binding) return;
    _binding->Config = data.TutorialStepConfig.Or(TutorialStepConfig());
    _binding->AnalyticParameters = data.AnalyticsParams;
}

// The callback is a copy, so it survives if running it leads to data_ being replaced.
void GlobalItemRewardPopupTutorialAdapter::Tell(engine::Delegate<void()> callback) {
    if (callback) callback();
}

}  // namespace game

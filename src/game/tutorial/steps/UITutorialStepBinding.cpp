/*
 * Lets a step on a screen answer a tour that names it, after looking up the place it is to fly to.
 */
#include "game/tutorial/steps/UITutorialStepBinding.h"

#include "game/kit/signals/SignalBus.h"
#include "game/session/tutorials/UITutorialStepTargetBinding.h"

namespace game {

void UITutorialStepBinding::Construct(SignalBus* signalBus) {
    // A repeated call must not leave two subscriptions, or the step would answer twice.
    subscription_.Dispose();
    signalBus_ = signalBus;
    if (!signalBus || !signalBus->GetSignalDeclaration<AddTutorialStepBindingSignal>()) return;
    subscription_ = signalBus->Subscribe<AddTutorialStepBindingSignal>({this, &UITutorialStepBinding::OnAsked});
}

void UITutorialStepBinding::OnAsked(const AddTutorialStepBindingSignal& signal) {
    if (!Enabled() || signal.Config != Config) return;
    // Cleared first, so that a goal from an earlier tour is not used when nobody answers now.
    flyTo = nullptr;
    if (StepType == TutorialStepType::MoveToPoint) {
        signalBus_->Fire(AddTutorialStepTargetBindingSignal{
            Config.stepID, [this](UITutorialStepTargetBinding& found) { flyTo = &found; }});
    }
    signal.OnStepBindingFound(*this);
}

}  // namespace game

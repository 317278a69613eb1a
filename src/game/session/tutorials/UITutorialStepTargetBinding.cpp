#include "game/session/tutorials/UITutorialStepTargetBinding.h"

#include "game/kit/signals/SignalBus.h"

namespace game {

void UITutorialStepTargetBinding::Construct(SignalBus& signalBus) {
    signalBus_ = &signalBus;
    signalBus.Subscribe<AddTutorialStepTargetBindingSignal>({this, &UITutorialStepTargetBinding::OnAsked});
}

void UITutorialStepTargetBinding::OnDestroyed() {
    if (!signalBus_) return;
    signalBus_->Unsubscribe<AddTutorialStepTargetBindingSignal>({this, &UITutorialStepTargetBinding::OnAsked});
}

void UITutorialStepTargetBinding::OnAsked(const AddTutorialStepTargetBindingSignal& signal) {
    if (Enabled() && signal.TargetID == Config.stepID && signal.OnTargetBindingFound) {
        signal.OnTargetBindingFound(*this);
    }
}

}  // namespace game

#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Subscription.h"
#include "game/tutorial/steps/TutorialStep.h"
#include "game/tutorial/steps/UITutorialStep.h"

namespace game {

class SignalBus;

// A step that answers tours that name it, while it is enabled.
class UITutorialStepBinding : public UITutorialStep, public Injected<UITutorialStepBinding> {
public:
    void Construct(SignalBus* signalBus);
    DESCRIBED(UITutorialStepBinding)

private:
    void OnDestroyed() override { subscription_.Dispose(); }
    void OnAsked(const AddTutorialStepBindingSignal& signal);
    SignalBus* signalBus_ = nullptr;
    Subscription subscription_;
};

}  // namespace game

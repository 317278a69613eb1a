#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/tutorial/steps/TutorialStep.h"

namespace engine {
class RectBox;
}

namespace game {

class SignalBus;

// Marks a piece of interface as what one step of a guided tour points at.
class UITutorialStepTargetBinding : public engine::Component, public Injected<UITutorialStepTargetBinding> {
public:
    TutorialStepConfig Config;
    engine::Ref<engine::RectBox> targetRect;
    engine::Event<> OnComplete;  // the step is done

    void Construct(SignalBus& signalBus);

    DESCRIBED(UITutorialStepTargetBinding, Config, targetRect, OnComplete)

private:
    void OnDestroyed() override;
    void OnAsked(const AddTutorialStepTargetBindingSignal& signal);
    SignalBus* signalBus_ = nullptr;
};

}  // namespace game

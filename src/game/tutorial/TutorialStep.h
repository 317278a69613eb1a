#pragma once
#include "engine/base/events/Delegate.h"

namespace game {

class UITutorialStepTargetBinding;

// One step of a guided tour through a screen.
struct TutorialStepConfig {
    std::string stepID;
    DESCRIBED(TutorialStepConfig, stepID)
};

// A step looks for what it is to point at.
struct AddTutorialStepTargetBindingSignal {
    std::string TargetID;
    engine::Delegate<void(UITutorialStepTargetBinding&)> OnTargetBindingFound;
};

}  // namespace game

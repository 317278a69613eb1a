#pragma once
// Guided tours through screens. A configuration names steps; bindings on the screens that are there answer for them.
#include "engine/base/events/Delegate.h"

namespace game {

class Container;
class UITutorialStep;
class UITutorialStepTargetBinding;

struct TutorialStepConfig {
    std::string stepID;
    std::string Description = {};  // a note for authors; no player sees it
    bool operator==(const TutorialStepConfig& other) const { return stepID == other.stepID; }
    DESCRIBED(TutorialStepConfig, stepID, Description)
};

using TutorialSteps = std::vector<engine::Ref<UITutorialStep>>;

struct TutorialConfiguration {
    std::string TutorialID;
    std::vector<TutorialStepConfig> StepConfigs;  // in playing order

    TutorialSteps GetUITutorialSteps(Container& resolver) const;  // without those that nobody answers for
    void RunTutorialSteps(Container& resolver, const std::string& overrideTutorialID, bool closeAllPopup) const;
    DESCRIBED(TutorialConfiguration, TutorialID, StepConfigs)
};

// A tour looks for a step.
struct AddTutorialStepBindingSignal {
    TutorialStepConfig Config;
    engine::Delegate<void(UITutorialStep&)> OnStepBindingFound;
};

// A step looks for where it is to fly.
struct AddTutorialStepTargetBindingSignal {
    std::string TargetID;
    engine::Delegate<void(UITutorialStepTargetBinding&)> OnTargetBindingFound;
};

struct RunTutorialStepSignal {
    std::string TutorialID;
    TutorialSteps Steps;
};

// Fired after each step, but not for one that a change of scene cuts short.
struct TutorialStepFinishedSignal {
    std::string TutorialID, StepID;
    std::map<std::string, std::string> AnalyticParameters;
};

}  // namespace game

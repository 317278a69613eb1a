/*
 * Turns a configuration into a tour: it asks over the signal bus for each named step and sends
 * those that answer to be played.
 */
#include "game/tutorial/steps/UITutorialStep.h"

#include "game/kit/signals/SignalBus.h"
#include "game/ui/views/SVTypes.h"

namespace game {

TutorialSteps TutorialConfiguration::GetUITutorialSteps(Container& resolver) const {
    TutorialSteps steps;
    for (const TutorialStepConfig& config : StepConfigs) {
        // The callback writes to a local list, so answers have to come before Fire returns.
        resolver.Resolve<SignalBus>().Fire(
            AddTutorialStepBindingSignal{config, [&](UITutorialStep& step) { steps.emplace_back(&step); }});
    }
    return steps;
}

void TutorialConfiguration::RunTutorialSteps(Container& resolver, const std::string& overrideTutorialID,
                                             bool closeAllPopup) const {
    // Collected before the popups close; a step that cannot be shown afterwards is passed over by
    // TutorialStepSystem.
    const RunTutorialStepSignal run{overrideTutorialID.empty() ? TutorialID : overrideTutorialID,
                                    GetUITutorialSteps(resolver)};
    SignalBus& signalBus = resolver.Resolve<SignalBus>();
    if (closeAllPopup) signalBus.Fire(CloseAllPopupSignal());
    signalBus.Fire(run);
}

}  // namespace game

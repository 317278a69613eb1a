#include "game/tutorial/steps/UITutorialStep.h"

#include "engine/ui/RectBox.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/tutorials/UITutorialStepTargetBinding.h"
#include "game/ui/views/SVTypes.h"

namespace game {

void UITutorialStepBinding::Construct(SignalBus* signalBus) {
    subscription_.Dispose();
    signalBus_ = signalBus;
    if (!signalBus || !signalBus->GetSignalDeclaration<AddTutorialStepBindingSignal>()) return;
    subscription_ = signalBus->Subscribe<AddTutorialStepBindingSignal>({this, &UITutorialStepBinding::OnAsked});
}

void UITutorialStepBinding::OnAsked(const AddTutorialStepBindingSignal& signal) {
    if (!Enabled() || signal.Config != Config) return;
    flyTo = nullptr;
    if (StepType == TutorialStepType::MoveToPoint) {
        signalBus_->Fire(AddTutorialStepTargetBindingSignal{
            Config.stepID, [this](UITutorialStepTargetBinding& found) { flyTo = &found; }});
    }
    signal.OnStepBindingFound(*this);
}

TutorialSteps TutorialConfiguration::GetUITutorialSteps(Container& resolver) const {
    TutorialSteps steps;
    for (const TutorialStepConfig& config : StepConfigs) {
        resolver.Resolve<SignalBus>().Fire(
            AddTutorialStepBindingSignal{config, [&](UITutorialStep& step) { steps.emplace_back(&step); }});
    }
    return steps;
}

void TutorialConfiguration::RunTutorialSteps(Container& resolver, const std::string& overrideTutorialID,
                                             bool closeAllPopup) const {
    const RunTutorialStepSignal run{overrideTutorialID.empty() ? TutorialID : overrideTutorialID,
                                    GetUITutorialSteps(resolver)};
    SignalBus& signalBus = resolver.Resolve<SignalBus>();
    if (closeAllPopup) signalBus.Fire(CloseAllPopupSignal());
    signalBus.Fire(run);
}

}  // namespace game

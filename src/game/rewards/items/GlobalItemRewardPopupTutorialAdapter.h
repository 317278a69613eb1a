/*
 * Declares the component that stands between a tutorial step binding and the reward controller.
 * The popup calls Initialize with its controller and OnClose when it closes.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/rewards/items/GlobalItemRewardController.h"

namespace game {

class UITutorialStepBinding;

// Connects a tutorial step on the item reward popup with whoever sent the rewards.
class GlobalItemRewardPopupTutorialAdapter : public engine::Component {
public:
    // Optional: without it the data is still stored and its callbacks still work.
    engine::Ref<UITutorialStepBinding> _binding;

    void Initialize(engine::Ref<GlobalItemRewardController> controller);
    void OnClose();
    void OnStepInteract();
    void OnStepStart();
    void OnResetState();
    DESCRIBED(GlobalItemRewardPopupTutorialAdapter, _binding, OnStepInteract, OnStepStart, OnResetState)

private:
    engine::Delegate<void(const TutorialData&)> Handler();
    void HandleTutorialDataReceived(const TutorialData& data);
    static void Tell(engine::Delegate<void()> callback);

    // Kept so that the handler is taken off the same controller it was added to.
    engine::Ref<GlobalItemRewardController> controller_;
    TutorialData data_;
};

}  // namespace game

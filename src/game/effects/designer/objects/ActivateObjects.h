#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

enum class ActivationType : int { OnClick, OnEnable };

DESCRIBED_ENUM(ActivationType, OnClick, OnEnable)

// Hides objects, and shows them a while after it is tapped or enabled.
class ActivateObjects : public TappedComponent {
public:
    Objects targetObjects;
    ActivationType activationMode = ActivationType::OnClick;
    float activationDelay = 0;
    DESCRIBED(ActivateObjects, targetObjects, activationMode, activationDelay)

private:
    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnTap() override;
    engine::Routine Activate();
    void ShowTargets(bool on);
    bool wasShown_ = false;
};

}  // namespace game

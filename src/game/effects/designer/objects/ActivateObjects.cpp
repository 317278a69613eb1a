/*
 * Hides the targets on the first frame and shows them from a delayed routine, which a tap or
 * enabling starts, depending on the mode.
 */
#include "game/effects/designer/objects/ActivateObjects.h"

#include "engine/base/Log.h"

namespace game {

void ActivateObjects::OnFirstFrame() {
    // If the routine has shown the targets before this runs, they must not be hidden again.
    if (!wasShown_) ShowTargets(false);
}

void ActivateObjects::OnEnabled() {
    if (activationMode == ActivationType::OnEnable) Start(Activate());
}

void ActivateObjects::OnTap() {
    if (activationMode == ActivationType::OnClick) Start(Activate());
}

engine::Routine ActivateObjects::Activate() {
    co_await engine::Seconds(activationDelay);
    ShowTargets(wasShown_ = true);
}

void ActivateObjects::ShowTargets(bool on) {
    for (const auto& target : targetObjects) {
        if (target) target->SetActive(on);
        else engine::LogWarning("One of the target objects is not assigned in ActivateObjects!");
    }
}

}  // namespace game

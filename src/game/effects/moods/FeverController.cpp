/*
 * Forwards the steps of an effect to a list of pieces, in list order. Setup goes out on the first
 * frame, and hiding also follows the start of endless play. Only display is conditional: it has to
 * pass the feature flag and the theme exclusion, while the other steps reach the pieces unchecked.
 */
#include "game/effects/moods/FeverController.h"

#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void FeverController::OnFirstFrame() {
    Setup();
    Listen(MessageBusType::GameplayEndlessStart, {*this, [this](const Message&) { Hidden(); }});
}

// Empty references are skipped, and the call through the member pointer is virtual, so each piece
// runs its own override.
void FeverController::Control(void (FeverEffectComponentBase::*command)()) const {
    for (const auto& piece : _effectComponents) {
        if (piece) (*piece.*command)();
    }
}

void FeverController::TriggerFever() const {
    const std::string theme = _themeManager ? _themeManager->GetCurrentThemeID() : "";
    const auto& fever = Singleton::FeatureConfig().FeverMode;
    if (!fever.IsEnabled()) return LogV2::Log("[FeverController] Fever mode is disabled. Skipping effect trigger.");
    if (fever.Config().IsThemeExcluded(theme)) {
        return LogV2::Log("[FeverController] Current theme " + theme +
                          " is excluded from fever effect. Skipping effect trigger.");
    }
    LogV2::Log("[FeverController] Fever effect triggered!");
    Display();
}

}  // namespace game

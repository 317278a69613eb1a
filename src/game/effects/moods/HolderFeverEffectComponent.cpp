/*
 * Shows a holder object with its particles and sprites in two steps. Prepare only activates the
 * holder; Display then starts the particles and sprites. Both do nothing unless Setup found the
 * feature and its screen effect enabled.
 */
#include "game/effects/moods/HolderFeverEffectComponent.h"

#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/kit/Singleton.h"

namespace game {

void HolderFeverEffectComponent::Setup() {
    const auto& fever = Singleton::FeatureConfig().FeverMode;
    _isEnabled = fever.IsEnabled() && fever.Config().IsEnableScreenEffect;
    // Inactive children are included, so that activating the holder in Prepare does not start
    // particles ahead of Display.
    for (const auto& system : _particleSystems) {
        if (!system) continue;
        for (auto* particles : system->Owner().GetAllBelow<engine::Particles>(engine::Inactive::Include))
            particles->playsAtOnce = false;
    }
    Hidden();
}

void HolderFeverEffectComponent::Prepare() {
    if (_isEnabled) Show(_holder, true);
}

void HolderFeverEffectComponent::Display() {
    if (!_isEnabled) return;
    ShowSprites(true);
    for (const auto& particles : _particleSystems) {
        if (particles) particles->Play();
    }
}

// Does not ask for _isEnabled, so Setup can also put away a disabled piece.
void HolderFeverEffectComponent::Hidden() {
    Show(_holder, false);
    for (const auto& particles : _particleSystems) StopAndClear(particles);
    ShowSprites(false);
}

}  // namespace game

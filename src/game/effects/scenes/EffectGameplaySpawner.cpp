/*
 * Chooses the host of combo effects whenever a theme is applied. A theme's own host comes first;
 * without one, the combo flag picks between the two built-in hosts. Hosts made for themes are kept
 * in a map and hidden rather than destroyed, so going back to a theme finds its host again.
 */
#include "game/effects/scenes/EffectGameplaySpawner.h"

#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/kit/Singleton.h"
#include "game/themes/core/CosmeticController.h"

namespace game {

void EffectGameplaySpawner::Construct(CosmeticController* cosmeticController, Container& resolver) {
    _cosmeticController = cosmeticController;
    _resolver = &resolver;
}

void EffectGameplaySpawner::OnEnabled() {
    // Without a controller nothing is listened to, and the hosts stay as the scene has them.
    if (!_cosmeticController) return;
    Listen(*_cosmeticController, _cosmeticController->OnThemeApplied, {this, &EffectGameplaySpawner::OnThemeApplied});
}

void EffectGameplaySpawner::OnThemeApplied() {
    const engine::Ref<engine::Entity> ofTheme = _cosmeticController->GetEffectGameplayController();
    if (!ofTheme) {
        const bool isNew = Singleton::FeatureConfig().ComboVFXConfig.IsEnabled();
        return EnableEffectController(isNew ? _effectGameplayControllerV2 : _defaultEffectGameplayController);
    }
    // The key is the theme's original, the value its copy in the scene. A first visit creates an
    // empty entry, which is filled here and placed where the default host stands.
    auto& host = _themeEffectControllersDict[ofTheme];
    if (!host) {
        host = _resolver->Instantiate(*ofTheme, Owner().Parent());
        host->SetPosition(_defaultEffectGameplayController->Position());
        host->SetRotation(_defaultEffectGameplayController->Rotation());
    }
    EnableEffectController(host);
}

void EffectGameplaySpawner::EnableEffectController(const engine::Ref<engine::Entity>& chosen) const {
    for (const auto& host : {_defaultEffectGameplayController, _effectGameplayControllerV2}) Show(host, host == chosen);
    for (const auto& [ofTheme, host] : _themeEffectControllersDict) Show(host, host == chosen);
}

}  // namespace game

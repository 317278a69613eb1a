/*
 * Decides whether the fever bursts show: the feature must enable them, and the current theme, if
 * known, must not be excluded.
 */
#include "game/effects/tap/FeverTapEffect.h"

#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"

namespace game {

bool FeverTapEffect::IsShown() const {
    const FeverModeConfig& fever = Singleton::FeatureConfig().FeverMode.Config();
    return fever.IsEnableEffect && !(_themeManager && fever.IsThemeExcluded(_themeManager->GetCurrentThemeID()));
}

}  // namespace game

#include "game/assets/offload/OffloadFeaturesManager.h"

#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"

namespace game {

void OffloadFeaturesManager::FetchFeaturesEnableStatus() {
    const FeatureConfig& flags = Singleton::FeatureConfig();
    _featuresEnableStatusInConfig = {
        {OffloadFeatureType::LoadingScreenVFX, flags.AccuracyText.IsEnabled()},  // not by the flag of its own name
        {OffloadFeatureType::ActionPhaseVFX, flags.ActionPhaseVFX.IsEnabled()},
        {OffloadFeatureType::StartNoteExplosionVFX, flags.StartExplode.IsEnabled()},
        {OffloadFeatureType::OnboardingHintUIX, flags.OnboardingHint.IsEnabled()},
        {OffloadFeatureType::ProgressiveMoodVFX, flags.ProgressiveVFX.IsEnabled()},
    };
}

bool OffloadFeaturesManager::IsIncludedAndEnabled(OffloadFeatureType featureType) const {
    const auto status = _featuresEnableStatusInConfig.find(featureType);
    const bool isEnabled = status != _featuresEnableStatusInConfig.end() && status->second;
    return isEnabled && _inclusionSettings && _inclusionSettings->IsIncluded(featureType);
}

}  // namespace game

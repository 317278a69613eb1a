#pragma once
#include "game/assets/offload/OffloadFeaturesInclusionSettings.h"

namespace game {

// Says whether an effect that a build may leave out is to be shown. Found as Singleton::OffloadFeaturesManager().
class OffloadFeaturesManager : public engine::Component {
public:
    void FetchFeaturesEnableStatus();  // the flags as they are now count from here on
    bool IsIncludedAndEnabled(OffloadFeatureType featureType) const;
    DESCRIBED(OffloadFeaturesManager, _inclusionSettings)

private:
    engine::Ref<OffloadFeaturesInclusionSettings> _inclusionSettings;
    std::map<OffloadFeatureType, bool> _featuresEnableStatusInConfig;
};

}  // namespace game

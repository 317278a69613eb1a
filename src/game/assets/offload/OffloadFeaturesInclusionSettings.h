#pragma once
#include "game/assets/smart/AssetReference.h"
#include "game/config/app/GameInfo.h"

namespace game {

// The templates of the effects that no scene holds, so that a build can do without them.
class OffloadFeaturesInclusionSettings : public engine::Asset {
public:
    std::map<OffloadFeatureType, AssetReference> offloadFeatureReferences;
    bool IsIncluded(OffloadFeatureType type) const;  // it has a template, and this build wants it
    DESCRIBED(OffloadFeaturesInclusionSettings, offloadFeatureReferences)
};

}  // namespace game

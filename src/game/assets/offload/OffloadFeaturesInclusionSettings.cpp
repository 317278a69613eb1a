#include "game/assets/offload/OffloadFeaturesInclusionSettings.h"

#include "game/kit/Singleton.h"

namespace game {

bool OffloadFeaturesInclusionSettings::IsIncluded(OffloadFeatureType type) const {
    const auto& wanted = Singleton::GameInfo().OffloadInclusionTable;
    return offloadFeatureReferences.contains(type) && wanted.contains(type) && wanted.at(type);
}

}  // namespace game

#include "game/kit/Singleton.h"

#include "engine/base/PerRun.h"
#include "game/config/features/FeatureConfig.h"

namespace game {

const FeatureConfig& Singleton::FeatureConfig() {
    static engine::PerRun<game::FeatureConfig> table;
    return *table;
}

}  // namespace game

#include "game/kit/Singleton.h"

#include "engine/scene/Assets.h"
#include "game/config/features/FeatureConfig.h"

namespace game {

const FeatureConfig& Singleton::FeatureConfig() {
    static engine::PerRun<engine::Ref<game::FeatureConfig>> table;
    if (!*table) *table = engine::TheAssets().Load<game::FeatureConfig>("config/FeatureConfig");
    return **table;
}

}  // namespace game

#include "game/config/remote/DefaultConfig.h"

#include "engine/base/Log.h"

namespace game {

void DefaultConfig::AfterReading() {
    const auto type = engine::TypeFor<HapticTypeConfig>::Get().Number(enable_haptic_tile);
    hapticTileType = type ? static_cast<HapticTypeConfig>(*type) : HapticTypeConfig::None;
    if (!type && !enable_haptic_tile.empty()) engine::Log(enable_haptic_tile + " undefined");
}

}  // namespace game

/*
 * Looks up the colours of a type until some are found and keeps them; later calls skip the search,
 * whatever type they name, and go straight to the callback.
 */
#include "game/tiles/TileColorize.h"

namespace game {

void TileColorize::Init(std::string_view type, const engine::Delegate<void()>& callback) {
    if (!configItem) {
        const TileConfig config = TileConfig::Current();
        const TileConfigItem* item = config.enable ? config.GetConfigItem(type) : nullptr;
        if (!item) return;
        // Copied, because item points into config, which ends with this block.
        configItem = *item;
    }
    if (callback) callback();
}

}  // namespace game

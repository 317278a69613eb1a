/*
 * Searches the configured placements one by one; an empty list enables none.
 */
#include "game/config/features/AdFeatures.h"

namespace game {

bool BannerConfig::IsPlacementEnabled(Placement placement) const {
    return std::find(Placements.begin(), Placements.end(), placement) != Placements.end();
}

}  // namespace game

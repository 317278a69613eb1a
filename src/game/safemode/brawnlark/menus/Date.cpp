#include "game/safemode/brawnlark/menus/Date.h"

#include "game/safemode/brawnlark/stage/SyncedAnimator.h"

namespace game::brawnlark {

void Date::TriggerAnimation(const std::string& key, float beatStart, float beatCount) {
    syncedAnimator->TriggerAnimation(key, beatStart, beatCount);
}

}  // namespace game::brawnlark

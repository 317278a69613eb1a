#include "game/player/inventory/ItemInventory.h"

#include "engine/time/Clock.h"

namespace game {

void ItemInventory::ReduceBuffDuration() {
    for (float* seconds : {&infShield, &infCheckpoint, &infMultiplier}) {
        *seconds = std::max(0.0f, *seconds - engine::TheClock().unscaledDelta);
    }
}

}  // namespace game

/*
 * Plays an effect whenever it is enabled and times its return to the pool.
 */
#include "game/safemode/kit/play/SafeModeEffect.h"

#include "engine/time/Clock.h"
#include "game/safemode/kit/play/SafeModePoolSystem.h"

namespace game::safemode {

void SafeModeEffect::OnEnabled() {
    // An effect from the pool is used again, so its time must restart here.
    _currentTime = 0;
    PlayEffect();
}

void SafeModeEffect::OnFrame() {
    if (!IsAutoReturnToPool) return;
    _currentTime += engine::TheClock().delta;
    if (_currentTime < Duration) return;
    if (SafeModePoolSystem* pool = SafeModePoolSystem::Instance()) pool->Return(*this);
}

}  // namespace game::safemode

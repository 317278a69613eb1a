/*
 * Changes a manager's count on press, then repeatedly while the press is held.
 */
#include "game/effects/combo/streak/ValueModifier.h"

#include "engine/time/Clock.h"
#include "game/effects/combo/streak/StreakManager2.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void ValueModifier::OnPointerDown(const engine::PointerEvent&) {
    LogV2::Log("OnPointerDown");
    isHolding = true;
    Modify();
}

void ValueModifier::OnPointerUp(const engine::PointerEvent&) {
    LogV2::Log("OnPointerUp");
    isHolding = false;
}

void ValueModifier::OnFrame() {
    // The timer stands still when nothing is held, and Modify sets it back to 0.
    if (isHolding && (timer += engine::TheClock().delta) >= triggerIntervalOnHold) Modify();
}

void ValueModifier::Modify() {
    timer = 0;
    // Multiplies before adding: 10 with times 2 and plus 1 gives 21.
    if (manager) manager->SetValue(manager->Value() * valueMultiply + valueAdd);
}

}  // namespace game

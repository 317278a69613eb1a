/*
 * Keeps a list of the enabled components in order of arrival and sets the engine's touch mode from
 * its last entry and the clock.
 */
#include "game/safemode/kit/play/MultiTouch.h"

#include "engine/base/PerRun.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"

namespace game::safemode {
namespace {
engine::PerRun<std::vector<const MultiTouch*>> present;
}

void MultiTouch::OnEnabled() {
    present->push_back(this);
    Decide();
}
void MultiTouch::OnDisabled() {
    // Erased by value, since components may leave in another order than they came.
    std::erase(*present, this);
    Decide();
}
void MultiTouch::Decide() {
    const bool isRunning = engine::TheClock().scale != 0;
    engine::TheInput().multiTouchEnabled = isRunning && !present->empty() && present->back()->allowed;
}

}  // namespace game::safemode

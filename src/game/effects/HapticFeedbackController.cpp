/*
 * Records haptic requests in the engine's journal while that is switched on: a typed request by
 * its enum name, or "?" without one, a transient pulse as its two numbers.
 */
#include "game/effects/HapticFeedbackController.h"

#include <fmt/format.h>

#include "engine/host/Journal.h"

namespace game {

void HapticFeedbackController::Haptic(HapticTypeConfig type) {
    if (!engine::TheJournal().On()) return;
    const char* name = engine::TypeFor<HapticTypeConfig>::Get().Name(static_cast<int>(type));
    engine::TheJournal().Note("haptic", name ? name : "?");
}

void HapticFeedbackController::Transient(float intensity, float sharpness) {
    if (engine::TheJournal().On()) engine::TheJournal().Note("haptic", fmt::format("{} {}", intensity, sharpness));
}

}  // namespace game

/*
 * Keeps a count at 0 or above and writes its whole part into the labels.
 */
#include "game/effects/combo/streak/StreakManager2.h"

#include "engine/ui/Label.h"

namespace game {

void StreakManager2::SetValue(float value) {
    streakCount = std::max(0.0f, value);
    for (const auto& label : streakTexts) {
        if (label) label->SetNumber(static_cast<int>(streakCount));
    }
}

}  // namespace game

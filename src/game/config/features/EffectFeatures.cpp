/*
 * Supplies the built-in streaks used where the settings bring none.
 */
#include "game/config/features/EffectFeatures.h"

namespace game {

const std::vector<int>& AccuracyTextConfig::GetStreakPerfectValidated() const {
    // Static because the method returns a reference, which must outlive the call.
    static const std::vector<int> builtIn = {10, 20, 50, 100, 200};
    return StreakPerfect.empty() ? builtIn : StreakPerfect;
}

std::vector<ThresholdData> BuiltInThresholds() {
    // Each bonus is half its threshold, such as 20 for 40, and skip stays false.
    return {{10, 5}, {20, 10}, {30, 15}, {40, 20}, {50, 25}, {60, 30}, {80, 40}, {100, 50}};
}

}  // namespace game

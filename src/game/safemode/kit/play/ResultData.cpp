/*
 * Sums up a play's hit counts into a note total and a rounded percentage.
 */
#include "game/safemode/kit/play/ResultData.h"

namespace game::safemode {

int ResultData::totalNotes() const {
    int total = 0;
    for (const auto& [result, count] : hitCounts) total += count;
    return total;
}

int ResultData::accuracy() const {
    const int total = totalNotes();
    // Avoids dividing by zero before the first hit. Six perfect, two good and two missed give (1 +
    // 6) / 10, so 70.
    if (total < 1) return 0;
    const auto good = static_cast<float>(hitCounts.at(SafeModeHitResult::Good));
    const auto perfect = static_cast<float>(hitCounts.at(SafeModeHitResult::Perfect));
    return static_cast<int>(std::nearbyint((good * 0.5f + perfect) / static_cast<float>(total) * 100));
}

}  // namespace game::safemode

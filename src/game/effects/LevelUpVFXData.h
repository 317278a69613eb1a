/*
 * Carries the old and new level of a level change with a queue flag, and writes them out as one
 * line.
 */
#pragma once
#include <string>

namespace game {

// Comes with MessageBusType::UserLevelChanged.
struct LevelUpVFXData {
    int OldLevel = 0;
    int NewLevel = 0;
    bool IsInQueue = false;

    std::string ToString() const {
        return "[LevelUpVFX] VFX Data: oldLevel: " + std::to_string(OldLevel) +
               " | newLevel: " + std::to_string(NewLevel) + " | isInQueue: " + (IsInQueue ? "True" : "False");
    }
};

}  // namespace game

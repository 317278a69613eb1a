#pragma once

namespace game {

// Comes with MessageBusType::UserLevelChanged.
struct LevelUpVFXData {
    int OldLevel = 0;
    int NewLevel = 0;
    bool IsInQueue = false;
};

}  // namespace game

#pragma once
#include "engine/base/events/Delegate.h"

namespace game {

struct MissionPopupModel {
    int oldValue = 0, newValue = 0, targetValue = 1;  // songs played: when it was last shown, now, and in the end
    bool showRewardPopup = false;                     // it is done, and closes by itself
    engine::Delegate<void()> onPlay = {};
};

}  // namespace game

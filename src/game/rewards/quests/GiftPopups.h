#pragma once
#include "engine/base/events/Delegate.h"

// What the openers of the small gift popups hand to them.
namespace game {

enum class WeeklyRewardType : int { beginner = 0, skilled = 1 };

// For the scene WeeklyReward.
struct DataWeeklyReward {
    WeeklyRewardType type = WeeklyRewardType::beginner;
    int rubyReward = 50;
};

// For the view BoxEventCollecting.
struct BoxCollectData {
    engine::Delegate<void()> OnClose;  // once the box is claimed
};

}  // namespace game

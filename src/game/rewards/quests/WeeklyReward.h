#pragma once

namespace game {

enum class WeeklyRewardType : int { beginner = 0, skilled = 1 };

// The data of the scene WeeklyReward. Unused in the game.
struct DataWeeklyReward {
    WeeklyRewardType type = WeeklyRewardType::beginner;
    int rubyReward = 50;
};

}  // namespace game

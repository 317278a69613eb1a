#include "game/liveops/milestones/MilestoneRewardUIConfig.h"

namespace game {

MilestoneRewardUIConfig::Icon MilestoneRewardUIConfig::GetIcon(MilestoneRewardType type) const {
    const auto found = _rewardIcons.find(type);
    return found == _rewardIcons.end() ? nullptr : found->second;
}

}  // namespace game

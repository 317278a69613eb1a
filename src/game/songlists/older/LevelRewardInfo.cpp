#include "game/songlists/older/LevelRewardInfo.h"

#include "game/songlists/older/LevelRewardItem.h"
#include "game/ui/LocalizationData.h"

namespace game {

void LevelRewardInfo::Init(int levelFocus) {
    if (!itemLevelReward_) itemLevelReward_ = Copy(*cellTemplate, &Owner()).Get<LevelRewardItem>();
    itemLevelReward_->InitDataForGift(levelFocus);
}

}  // namespace game

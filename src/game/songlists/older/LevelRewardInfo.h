#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"

namespace game {

class LevelRewardItem;

// Shows the reward of one level outside a list.
class LevelRewardInfo : public engine::Component {
public:
    engine::Ref<engine::Entity> cellTemplate;

    void Init(int levelFocus);
    DESCRIBED(LevelRewardInfo, cellTemplate, Init)

private:
    engine::Ref<LevelRewardItem> itemLevelReward_;
};

}  // namespace game

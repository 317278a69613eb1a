#pragma once
// The signals of levels and their rewards.
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"
#include "engine/base/types/Type.h"

namespace engine {
class Entity;
}

namespace game {

class IRewardItem;
using RewardItemList = std::vector<std::shared_ptr<IRewardItem>>;

struct AddExpSignal {
    std::uint32_t Exp = 0;
};
struct PlayerExpChangedSignal {  // experience within the level
    std::uint32_t NewExp = 0, OldExp = 0;
    int OldLevel = 0, NewLevel = 0;
};
struct PlayerLevelChangedSignal {  // one for each level gained
    int NewLevel = 0, OldLevel = 0;
};
struct PlayExpChangeEffectSignal {  // the experience gained is to fly into the badge
    engine::Vec3 StartScreenPosition{0};
};

struct LevelRewardGrantedSignal {
    int Level = 0;
    RewardItemList RewardItems;
};
struct LevelRewardCachedSignal {};  // milestones were found that wait to be claimed
struct ShowJourneyInfoPanelSignal {};

enum class JourneyMarkRewardState : int {
    Locked = 0,
    Claimed = 1,
    Unclaimed = 2,     // goes with the one that is ready
    ReadyToClaim = 3,  // the latest of those that can be claimed
    Waiting = 4,       // reached, but for now it cannot be paid
};
DESCRIBED_ENUM(JourneyMarkRewardState, Locked, Claimed, Unclaimed, ReadyToClaim, Waiting)

struct JourneyMarkClickedSignal {
    int Level = 0;
    int ExpRequirement = 0;  // still missing
    engine::Ref<engine::Entity> MarkTargetTransform;
    JourneyMarkRewardState MarkState = JourneyMarkRewardState::Locked;
};

}  // namespace game

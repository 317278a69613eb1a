#pragma once
#include "engine/scene/Component.h"

namespace game {

// A full-screen advertisement that counts toward a reward. So far it is the advertisement alone.
class ProgressionFSReward : public engine::Component {
public:
    void ShowProgressionFS(bool isProgressionFlow, engine::Delegate<void()> Completed, bool rewardable,
                           const std::string& screenName, const std::string& placement) const;
    DESCRIBED(ProgressionFSReward)
};

}  // namespace game

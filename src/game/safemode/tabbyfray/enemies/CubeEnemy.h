#pragma once
#include "game/safemode/tabbyfray/enemies/Enemy.h"

namespace game::tabbyfray {

// Walks to and fro, and waits where the way ends.
class CubeEnemy final : public Enemy {
public:
    float waitTime = 1, partolTime = 1;
    DESCRIBED(CubeEnemy, waitTime, partolTime)

private:
    void OnCreated() override;
    void OnFrame() override;
    float waitTimeCounter = 0, partolTimeCounter = 0;
};

}  // namespace game::tabbyfray

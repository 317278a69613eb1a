#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// One in each level: who plays in it, and how strict its beat is.
class GameSystemManager final : public engine::Component {
public:
    static GameSystemManager* instance();  // the last one created
    engine::Ref<engine::Entity> player, enemyBoss;
    engine::Ref<engine::Entity> tempAtkObj;  // where things that are thrown at the hero come down
    float origin_interval = 0.2f, current_interval = 0.2f;
    void AdjustStateRhythm(float new_interval);
    void recoverStateRhythm() { AdjustStateRhythm(origin_interval); }
    DESCRIBED(GameSystemManager, player, enemyBoss, tempAtkObj, origin_interval, AdjustStateRhythm, recoverStateRhythm)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
};

}  // namespace game::tabbyfray

#pragma once
#include "game/safemode/brawnlark/SelfDestroyer.h"

namespace game::brawnlark {

// What is seen where a note was: a heart, half of one, a tangle, a feather. It comes from the scene's pool.
class Feedback final : public SelfDestroyer {
public:
    SelfDestroyer& Spawn(engine::Vec3 position, engine::Quat rotation = {1, 0, 0, 0}) const override;
    void DestroySelf() override;
    DESCRIBED(Feedback)
};

}  // namespace game::brawnlark

#pragma once
#include "game/safemode/brawnlark/stage/SelfDestroyer.h"

namespace game::brawnlark {

// A pooled picture that replaces a judged note for a moment: a heart for a perfect move, a feather for a missed one.
class Feedback final : public SelfDestroyer {
public:
    SelfDestroyer& Spawn(engine::Vec3 position, engine::Quat rotation = {1, 0, 0, 0}) const override;
    void DestroySelf() override;
    DESCRIBED(Feedback)
};

}  // namespace game::brawnlark

#pragma once
#include "engine/scene/Component.h"

namespace game::sablestep {

// Lets neighbours with the same animation move apart: each at half to full speed.
class RandomAnimationSpeed final : public engine::Component {
public:
    DESCRIBED(RandomAnimationSpeed)

private:
    void OnFirstFrame() override;
};

}  // namespace game::sablestep

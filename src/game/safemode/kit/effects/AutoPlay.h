#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Particles;
}

namespace game::safemode {

// Particles that play while this is switched on. Unused in the game.
class AutoPlay final : public engine::Component {
public:
    engine::Ref<engine::Particles> particle;
    DESCRIBED(AutoPlay, particle)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace game::safemode

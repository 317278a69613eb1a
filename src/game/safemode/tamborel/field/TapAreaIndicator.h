#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace engine {
class Particles;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game::tamborel {

// Marks where the fruit of a lane lands: a drum, with lights that drift out and in.
class TapAreaIndicator final : public engine::Component {
public:
    float _duration = 1;  // seconds until they turn
    float _orbitalSpeed = 0.5f;
    engine::Ref<engine::Particles> _particle;
    engine::Ref<engine::SpriteRenderer> _face;
    std::vector<engine::Ref<engine::Sprite>> _faces;  // one for each lane
    void ShowLane(std::size_t lane);
    DESCRIBED(TapAreaIndicator, _duration, _orbitalSpeed, _particle, _face, _faces)

private:
    void OnEnabled() override { Start(Drift()); }
    engine::Routine Drift();
};

}  // namespace game::tamborel

#pragma once
#include "game/effects/moods/FeverEffectComponentBase.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Sprites and particles all over the screen.
class HolderFeverEffectComponent : public FeverEffectComponentBase {
public:
    engine::Ref<engine::Entity> _holder;
    std::vector<engine::Ref<engine::Particles>> _particleSystems;

    void Setup() override;
    void Prepare() override;
    void Display() override;
    void Hidden() override;
    DESCRIBED(HolderFeverEffectComponent, _holder, _particleSystems)
};

}  // namespace game

#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Gives a group of particle effects one speed.
class ParticleGroupSpeedScaler : public engine::Component {
public:
    std::vector<engine::Ref<engine::Particles>> _particleSystems;  // none, when applied on start: all below it
    float _speedScale = 1;
    bool _applyOnStart = false;

    void ApplySpeedScale() const;
    void SetSpeedScale(float newSpeedScale, bool autoApply = false);
    DESCRIBED(ParticleGroupSpeedScaler, _particleSystems, _speedScale, _applyOnStart, ApplySpeedScale, SetSpeedScale)

private:
    void OnCreated() override;
};

}  // namespace game

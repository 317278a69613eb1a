#pragma once
// Small helpers for sprite renderers and particle effects.
#include "engine/scene/Component.h"

namespace engine {
class Particles;
class SpriteRenderer;
}  // namespace engine

namespace game {

void SetLayerRecursive(engine::Entity& object, int layer);  // inactive ones too

// Of its sprite, before its object's scale; 0 without one.
float GetSpriteWorldWidth(const engine::SpriteRenderer& renderer);
float GetSpriteWorldHeight(const engine::SpriteRenderer& renderer);
void SetParticleSizeBasedOnSprite(engine::Particles& system, const engine::SpriteRenderer& renderer,
                                  bool autoScaleByWidth = true, float sizeMultiplier = 1);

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

// Raises events for each particle that reaches an attractor of its effect.
class OnParticleCollisionEventHandler : public engine::Component {
public:
    engine::Ref<engine::Particles> _particleSystem;  // none: the one beside it
    engine::Event<engine::Entity&> OnParticleCollisionEvent;
    engine::Event<> _onParticleCollision;
    DESCRIBED(OnParticleCollisionEventHandler, _particleSystem, _onParticleCollision)

private:
    void OnCreated() override;
    void OnParticleCollision(engine::Entity& other);
};

}  // namespace game

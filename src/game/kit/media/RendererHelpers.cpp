#include "game/kit/media/RendererHelpers.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"

namespace game {

void SetLayerRecursive(engine::Entity& object, int layer) {
    object.layer = layer;
    for (engine::Entity* child : object.Children()) SetLayerRecursive(*child, layer);
}

float GetSpriteWorldWidth(const engine::SpriteRenderer& renderer) {
    return renderer.sprite ? renderer.sprite->Size().x : 0;
}
float GetSpriteWorldHeight(const engine::SpriteRenderer& renderer) {
    return renderer.sprite ? renderer.sprite->Size().y : 0;
}

void SetParticleSizeBasedOnSprite(engine::Particles& system, const engine::SpriteRenderer& renderer,
                                  bool autoScaleByWidth, float sizeMultiplier) {
    system.start.size =
        (autoScaleByWidth ? GetSpriteWorldWidth(renderer) : GetSpriteWorldHeight(renderer)) * sizeMultiplier;
}

void ParticleGroupSpeedScaler::OnCreated() {
    if (!_applyOnStart) return;
    if (_particleSystems.empty()) {
        for (engine::Particles* system : Owner().GetAllBelow<engine::Particles>()) _particleSystems.push_back(system);
    }
    ApplySpeedScale();
}

void ParticleGroupSpeedScaler::ApplySpeedScale() const {
    for (const engine::Ref<engine::Particles>& system : _particleSystems) {
        if (system) system->speed = _speedScale;
    }
}

void ParticleGroupSpeedScaler::SetSpeedScale(float newSpeedScale, bool autoApply) {
    _speedScale = newSpeedScale;
    if (autoApply) ApplySpeedScale();
}

void OnParticleCollisionEventHandler::OnCreated() {
    if (!_particleSystem) _particleSystem = Owner().Get<engine::Particles>();
    _particleSystem->arrived += {this, &OnParticleCollisionEventHandler::OnParticleCollision};
}

void OnParticleCollisionEventHandler::OnParticleCollision(engine::Entity& other) {
    OnParticleCollisionEvent(other);
    _onParticleCollision();
}

}  // namespace game

#pragma once
// Small helpers for sprite renderers and particle effects.

namespace engine {
class Particles;
class SpriteRenderer;
}  // namespace engine

namespace game {

void SetLayerRecursive(engine::Entity& object, int layer);  // inactive ones too

// Of a sliced or tiled sprite. It is never quite nothing.
void SetDrawnHeight(engine::SpriteRenderer& sprite, float height);

// Of its sprite, before its object's scale; 0 without one.
float GetSpriteWorldWidth(const engine::SpriteRenderer& renderer);

float GetSpriteWorldHeight(const engine::SpriteRenderer& renderer);

void SetParticleSizeBasedOnSprite(engine::Particles& system, const engine::SpriteRenderer& renderer,
                                  bool autoScaleByWidth = true, float sizeMultiplier = 1);

}  // namespace game

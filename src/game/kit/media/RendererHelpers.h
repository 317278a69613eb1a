#pragma once
// Small helpers for sprite renderers and particle effects.

namespace engine {
class Particles;
class SpriteRenderer;
}  // namespace engine

namespace game {

void SetLayerRecursive(engine::Entity& object, int layer);  // inactive ones too

// For a sliced or tiled sprite. A height of 0 becomes a tiny one, which can still be drawn.
void SetDrawnHeight(engine::SpriteRenderer& sprite, float height);

// The width of the renderer's sprite, without its object's scale; 0 without a sprite.
float GetSpriteWorldWidth(const engine::SpriteRenderer& renderer);

float GetSpriteWorldHeight(const engine::SpriteRenderer& renderer);

void SetParticleSizeBasedOnSprite(engine::Particles& system, const engine::SpriteRenderer& renderer,
                                  bool autoScaleByWidth = true, float sizeMultiplier = 1);

}  // namespace game

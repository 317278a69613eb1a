/*
 * Sets layers, drawn heights and particle sizes.
 */
#include "game/kit/media/RendererHelpers.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"

namespace game {

void SetLayerRecursive(engine::Entity& object, int layer) {
    object.layer = layer;
    for (engine::Entity* child : object.Children()) SetLayerRecursive(*child, layer);
}

void SetDrawnHeight(engine::SpriteRenderer& sprite, float height) {
    // The width is written back as Size() reports it.
    sprite.size = {sprite.Size().x, std::max(height, 1e-4f)};
}

float GetSpriteWorldWidth(const engine::SpriteRenderer& renderer) {
    return renderer.sprite ? renderer.sprite->Size().x : 0;
}

float GetSpriteWorldHeight(const engine::SpriteRenderer& renderer) {
    return renderer.sprite ? renderer.sprite->Size().y : 0;
}

void SetParticleSizeBasedOnSprite(engine::Particles& system, const engine::SpriteRenderer& renderer,
                                  bool autoScaleByWidth, float sizeMultiplier) {
    // Without a sprite the measure is 0, and so is the start size. For a sprite 2 wide and 3 high
    // with a multiplier of 0.5, it is 1 by width and 1.5 by height.
    system.start.size =
        (autoScaleByWidth ? GetSpriteWorldWidth(renderer) : GetSpriteWorldHeight(renderer)) * sizeMultiplier;
}

}  // namespace game

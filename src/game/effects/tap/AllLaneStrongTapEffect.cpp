/*
 * Lays a burst over a strong tile by copying its position, rotation and scale, hides the tile's
 * sprite, and completes when the given duration has passed.
 */
#include "game/effects/tap/AllLaneStrongTapEffect.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/effects/Showing.h"

namespace game {

void AllLaneStrongTapEffect::SetUp(const TapEffectInput& data) {
    auto* const* sprite = std::get_if<engine::SpriteRenderer*>(&data);
    if (!sprite || !*sprite) return;
    const engine::Entity& tile = (*sprite)->Owner();
    Owner().SetPosition(tile.Position());
    Owner().SetRotation(tile.Rotation());
    Owner().SetLocalScale(tile.LocalScale());
    (*sprite)->color.a = 0;
}

void AllLaneStrongTapEffect::PlayEffect(float duration) {
    if (_particleSystem) _particleSystem->Play();
    // Real seconds keep the length the same when the game's time is slowed.
    Start(CompleteAfter(engine::RealSeconds(duration)));
}

void AllLaneStrongTapEffect::ResetState() {
    StopAndClear(_particleSystem);
    Owner().SetActive(false);
}

}  // namespace game

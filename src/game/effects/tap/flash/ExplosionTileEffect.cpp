/*
 * Fits an effect over the hit tile, then hands the hit to the subclass. Input without a tile
 * changes nothing.
 */
#include "game/effects/tap/flash/ExplosionTileEffect.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void ExplosionTileEffect::SetUp(const TapEffectInput& data) {
    const auto* args = std::get_if<OnTileHit_PointerDownArgs>(&data);
    if (!args || !args->Tile) return;
    // Stored first because SetupEffect in subclasses picks its particles by it.
    _currentHitPrecision = args->Hit;
    SetupTransform(args->Tile->sprite ? args->Tile->sprite->Owner() : args->Tile->Owner());
    SetupEffect(*args);
}

void ExplosionTileEffect::SetupTransform(const engine::Entity& tile) {
    const GamePlayCore& core = GamePlayCore::Instance();
    const engine::Vec2 size(core.tileSizeX, core.tileSizeY);
    Owner().SetPosition(tile.Position());
    Owner().SetRotation(tile.Rotation());
    // A 2 by 3 tile over a 1 by 1.5 picture gives a scale of 2 by 2, before the multiplier.
    Owner().SetLocalScale({(_tapSprite ? size / _tapSprite->Size() : engine::Vec2(1)) * _scaleMultiplier, 1});
}

}  // namespace game

/*
 * Sets up star particles, a lane glow and an optional dissolving copy from the hit sprite, then
 * runs them for a fixed time. Burst ends by resetting the effect itself, so its caller need not do
 * so.
 */
#include "game/effects/tap/flash/StarExplodeTapEffect.h"

#include "game/effects/Showing.h"
#include "game/effects/tap/flash/TileFlash.h"
#include "game/kit/media/RendererHelpers.h"
#include "game/tiles/special/DissolveEffect.h"

namespace game {

void SetStartWidth(engine::Particles& particles, float width) {
    const engine::Vec2 shape = particles.sprite ? particles.sprite->Size() : engine::Vec2(1);
    // The size applies to the picture's longer side. For a 2 by 4 picture and a width of 1 it
    // becomes 2, which makes the shorter side 1 wide.
    particles.start.size = width * std::max(shape.x, shape.y) / shape.x;
}

void StarExplodeTapEffect::SetUp(const TapEffectInput& data) {
    const auto* hit = std::get_if<TapEffectSetupData>(&data);
    if (!hit || !hit->TargetSprite) return;
    const engine::SpriteRenderer& tile = *hit->TargetSprite;
    // A tile 2 wide gets a glow 3 wide at the default multiplier.
    if (_laneGlowParticle) SetStartWidth(*_laneGlowParticle, GetSpriteWorldWidth(tile) * _laneGlowSizeMultiplier);
    if (_mainPS) _mainPS->Owner().SetPosition(hit->OverridePosition.value_or(tile.Owner().Position()));
    Show(_starPerfectEffect, hit->HitPrecision == HitPrecision::PERFECT);
    if (_useDissolveEffect && _dissolveTileRenderer)
        TileFlash::LayOver(*_dissolveTileRenderer, tile, hit->OverridePosition);
}

void StarExplodeTapEffect::PlayEffect(float duration) { Start(Burst(duration)); }

engine::Routine StarExplodeTapEffect::Burst(float duration) {
    if (_mainPS) _mainPS->Play();
    co_await engine::Seconds(duration);
    // Listeners are told while the effect is still active; only then is it cleared and
    // deactivated.
    Complete();
    ResetState();
}

void StarExplodeTapEffect::ResetState() {
    StopAndClear(_mainPS);
    if (_useDissolveEffect && _dissolveEffect) _dissolveEffect->Reset();
    Owner().SetActive(false);
}

}  // namespace game

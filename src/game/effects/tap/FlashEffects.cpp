/*
 * Puts a copy or a burst in place of a tile that was hit, in three variants. SetUp reads the
 * tile's sprite and prepares the look, and PlayEffect starts a routine that runs for the given
 * duration and then completes. The two flashing variants write the same pair of material values
 * each frame, one from curves and the other from its own fields.
 */
#include "game/effects/tap/FlashEffects.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/motion/skeletons/Skeleton.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/media/RendererHelpers.h"
#include "game/tiles/special/DissolveEffect.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

// Below this a flash could not be seen, so PlayEffect skips it.
constexpr float kLeastVisibleAlpha = 0.01f;

// Lays `copy` over the tile's picture, or hangs it from `overridePosition`.
void Imitate(engine::SpriteRenderer& copy, const engine::SpriteRenderer& tile,
             std::optional<engine::Vec3> overridePosition) {
    CopyProperties(copy, tile, false);
    // One step above the tile, so that the copy is drawn over it.
    ++copy.sortingOrder;
    if (!overridePosition) return;
    copy.Owner().SetRotation({1, 0, 0, 0});
    // The size has to be set before the bounds are read below, since they give the height to hang
    // by.
    if (copy.mode == engine::SpriteMode::Simple) copy.size = tile.Owner().LocalScale();
    // Moves down by half the height: an override at y 2 and a copy 3 high give y 0.5, which puts a
    // centred picture's top edge at 2.
    copy.Owner().SetPosition(*overridePosition - engine::Vec3(0, copy.WorldBounds().Size().y / 2, 0));
}

void WriteFlash(engine::SpriteRenderer& renderer, float whiteIntensity, float overallAlpha) {
    engine::Material& material = renderer.OwnMaterial();
    material.Set("_WhiteIntensity", whiteIntensity);
    material.Set("_OverallAlpha", overallAlpha);
}

}  // namespace

void SetStartWidth(engine::Particles& particles, float width) {
    const engine::Vec2 shape = particles.sprite ? particles.sprite->Size() : engine::Vec2(1);
    // The size is scaled up by the longer side over the width. A picture of 100 by 200 with width
    // 3 gets 3 * 200 / 100 = 6, so its longer side is 6 and its width 3.
    particles.start.size = width * std::max(shape.x, shape.y) / shape.x;
}

// --- the flash

void SimpleTapEffect::SetUp(const TapEffectInput& data) {
    // A setup record can bring a colour and another place, a bare sprite brings neither, and an
    // entity gives only a place, with no tile to copy or hide.
    if (const auto* flash = std::get_if<TapEffectSetupData>(&data)) {
        if (flash->TargetSprite) SetUpFromSpriteRenderer(*flash->TargetSprite, flash->OverridePosition, flash->Color);
    } else if (auto* const* sprite = std::get_if<engine::SpriteRenderer*>(&data)) {
        if (*sprite) SetUpFromSpriteRenderer(**sprite, std::nullopt, {});
    } else if (auto* const* place = std::get_if<engine::Entity*>(&data)) {
        if (*place) SetUpFromTransform(**place);
    }
}

void SimpleTapEffect::SetUpFromSpriteRenderer(engine::SpriteRenderer& target,
                                              std::optional<engine::Vec3> overridePosition, engine::Color color) {
    Imitate(*_spriteRenderer, target, overridePosition);
    SetFlashColor(color);
    // Hidden only after the copy is made, so the copy is taken from the tile while it still has
    // its own alpha.
    target.color.a = 0;
}

void SimpleTapEffect::SetUpFromTransform(const engine::Entity& place) {
    engine::Entity& flash = _spriteRenderer->Owner();
    flash.SetPosition(place.Position());
    flash.SetRotation({1, 0, 0, 0});
    flash.SetLocalScale(engine::Vec3(1));
    // No colour comes with a plain place, so the factor left by an earlier use is set back to
    // full.
    _baseAlphaMultiplier = 1;
}

void SimpleTapEffect::SetFlashColor(engine::Color color) {
    engine::Material& material = _spriteRenderer->OwnMaterial();
    if (!material.Has("_FlashColor")) return;
    material.Set("_FlashColor", color);
    // The colour's alpha scales the whole flash: with 0.5, a curve value of 0.8 is written as 0.4.
    _baseAlphaMultiplier = color.a;
}

void SimpleTapEffect::PlayEffect(float duration) {
    const engine::Material& material = _spriteRenderer->OwnMaterial();
    const bool canFlash = material.Has("_WhiteIntensity") && material.Has("_OverallAlpha");
    // Completes at once when the flash would be invisible or the material lacks either value,
    // instead of holding the instance for the whole duration.
    if (_baseAlphaMultiplier < kLeastVisibleAlpha || !canFlash) return Complete();
    Start(Flash(duration));
}

engine::Routine SimpleTapEffect::Flash(float duration) {
    // The curves are read at elapsed seconds, not at a fraction of the duration, so a longer
    // duration reads further along them. Even a duration of 0 writes one frame.
    for (float elapsed = 0; elapsed <= duration; elapsed += engine::TheClock().delta) {
        WriteFlash(*_spriteRenderer, _whiteIntensityCurve.At(elapsed),
                   _overallAlphaCurve.At(elapsed) * _baseAlphaMultiplier);
        co_await engine::NextFrame();
    }
    Complete();
}

// --- stars

void StarExplodeTapEffect::SetUp(const TapEffectInput& data) {
    const auto* hit = std::get_if<TapEffectSetupData>(&data);
    if (!hit || !hit->TargetSprite) return;
    const engine::SpriteRenderer& tile = *hit->TargetSprite;
    // With the default factor of 1.5, a tile 2 wide gets a glow 3 wide.
    if (_laneGlowParticle) SetStartWidth(*_laneGlowParticle, GetSpriteWorldWidth(tile) * _laneGlowSizeMultiplier);
    if (_mainPS) _mainPS->Owner().SetPosition(hit->OverridePosition.value_or(tile.Owner().Position()));
    Show(_starPerfectEffect, hit->HitPrecision == HitPrecision::PERFECT);
    if (_useDissolveEffect && _dissolveTileRenderer) Imitate(*_dissolveTileRenderer, tile, hit->OverridePosition);
}

void StarExplodeTapEffect::PlayEffect(float duration) { Start(Burst(duration)); }

engine::Routine StarExplodeTapEffect::Burst(float duration) {
    if (_mainPS) _mainPS->Play();
    // The end comes by time, not by the particles, so ResetState clears those still alive.
    co_await engine::Seconds(duration);
    Complete();
    ResetState();
}

void StarExplodeTapEffect::ResetState() {
    StopAndClear(_mainPS);
    if (_useDissolveEffect && _dissolveEffect) _dissolveEffect->Reset();
    Owner().SetActive(false);
}

// --- flicks

void SimpleFlickEffect::SetUp(const TapEffectInput& data) {
    auto* const* hit = std::get_if<TileBase*>(&data);
    // A tile without a sprite has nothing to copy, and the direction then keeps its earlier value.
    if (!hit || !*hit || !(*hit)->sprite) return;
    TileBase& tile = **hit;
    Imitate(*_spriteRenderer, *tile.sprite, std::nullopt);
    tile.sprite->color.a = 0;
    _direction = GetNoteDirection(*tile.noteData);
}

void SimpleFlickEffect::PlayEffect(float duration) {
    if (_skeletonAnimation) _skeletonAnimation->Play(std::string(ToAnimationName(_direction)));
    Start(Flash(duration));
}

engine::Routine SimpleFlickEffect::Flash(float duration) {
    for (float elapsed = 0; elapsed <= duration; elapsed += engine::TheClock().delta) {
        // Waits for the end of the frame so that values an animation has set during this frame are
        // the ones written.
        co_await engine::EndOfFrame();
        WriteFlash(*_spriteRenderer, _whiteIntensity, _overallAlpha);
    }
    Complete();
}

}  // namespace game

/*
 * Flashes a copy of a hit sprite, or its own picture at a given place, along two curves. SetUp
 * accepts three kinds of input and ignores the rest. The colour's opacity is kept as a multiplier,
 * which PlayEffect checks and Flash applies to each frame.
 */
#include "game/effects/tap/flash/SimpleTapEffect.h"

#include "engine/draw/material/Material.h"
#include "engine/time/Clock.h"
#include "game/effects/tap/flash/TileFlash.h"

namespace game {
namespace {

constexpr float kLeastVisibleAlpha = 0.01f;

}  // namespace

void SimpleTapEffect::SetUp(const TapEffectInput& data) {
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
    TileFlash::LayOver(*_spriteRenderer, target, overridePosition);
    SetFlashColor(color);
    // Hidden last, after the copy has been taken from it.
    target.color.a = 0;
}

void SimpleTapEffect::SetUpFromTransform(const engine::Entity& place) {
    engine::Entity& flash = _spriteRenderer->Owner();
    flash.SetPosition(place.Position());
    flash.SetRotation({1, 0, 0, 0});
    flash.SetLocalScale(engine::Vec3(1));
    // There is no colour here, so a multiplier left by an earlier use is reset.
    _baseAlphaMultiplier = 1;
}

void SimpleTapEffect::SetFlashColor(engine::Color color) {
    engine::Material& material = _spriteRenderer->OwnMaterial();
    // Without this property the multiplier keeps its value, too.
    if (!material.Has("_FlashColor")) return;
    material.Set("_FlashColor", color);
    _baseAlphaMultiplier = color.a;
}

void SimpleTapEffect::PlayEffect(float duration) {
    const engine::Material& material = _spriteRenderer->OwnMaterial();
    const bool canFlash = material.Has("_WhiteIntensity") && material.Has("_OverallAlpha");
    // A flash that could not be seen, or a material lacking either property, completes at once
    // without starting the routine.
    if (_baseAlphaMultiplier < kLeastVisibleAlpha || !canFlash) return Complete();
    Start(Flash(duration));
}

engine::Routine SimpleTapEffect::Flash(float duration) {
    // The curves are read in elapsed seconds and not stretched to the duration. Even a duration of
    // 0 writes one frame.
    for (float elapsed = 0; elapsed <= duration; elapsed += engine::TheClock().delta) {
        // A curve value of 0.5 with a multiplier of 0.8 writes an opacity of 0.4.
        TileFlash::Write(*_spriteRenderer, _whiteIntensityCurve.At(elapsed),
                         _overallAlphaCurve.At(elapsed) * _baseAlphaMultiplier);
        co_await engine::NextFrame();
    }
    Complete();
}

}  // namespace game

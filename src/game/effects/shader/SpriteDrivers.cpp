/*
 * Holds several independent components that push a value into a sprite or its material. The gloss
 * controller reacts to signals: a theme fills its list of materials, and a mood colour is then
 * written to that list. The scroller and the copier work each frame, the dissolve runs as a
 * routine, and the two alpha components act when called.
 */
#include "game/effects/shader/SpriteDrivers.h"

#include "engine/base/Log.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/core/ThemeServices.h"

namespace game {

void TileGlossMaterialController::OnEnabled() {
    Listen(MessageBusType::MoodColorChange, {this, &TileGlossMaterialController::OnMoodColor});
    Listen<ApplyThemeSignal>(_signalBus, {this, &TileGlossMaterialController::OnApplyTheme});
}

void TileGlossMaterialController::OnApplyTheme(const ApplyThemeSignal& signal) {
    // Cleared before the null check, so materials of the former theme are no longer tinted even if
    // the new one is missing.
    _runtimeMaterials.clear();
    if (!signal.Theme) return;
    Collect(signal.Theme->Owner());
    for (const auto& tile : signal.Theme->tiles) {
        if (tile) Collect(tile->Owner());
    }
}

void TileGlossMaterialController::Collect(const engine::Entity& root) {
    // Inactive objects count as well, so parts hidden while the theme is applied are tinted too.
    for (const engine::Renderer* renderer : root.GetAllBelow<engine::Renderer>(engine::Inactive::Include)) {
        const auto& material = renderer->material;
        // Having "_GlowTintColor1" is what marks a material as gloss; others are left alone.
        if (!material || !material->Has("_GlowTintColor1")) continue;
        // Tiles may share a material, so each is listed once and tinted once per message.
        if (std::ranges::find(_runtimeMaterials, material) == _runtimeMaterials.end())
            _runtimeMaterials.push_back(material);
    }
}

void TileGlossMaterialController::OnMoodColor(const Message& message) {
    const auto* color = message.data.Find<engine::Color>();
    const auto tint = [color](const engine::Ref<engine::Material>& material) {
        // A message that carries no colour leaves the tint as it was.
        if (!color || !material) return;
        material->Set("_GlowTintColor1", *color);
        material->Set("_GlowTintColor2", *color);
    };
    tint(tileGlossMaterial);
    std::ranges::for_each(_runtimeMaterials, tint);
}

void SpriteScroller::OnFirstFrame() {
    if (!spriteRenderer) spriteRenderer = Owner().Get<engine::SpriteRenderer>();
    if (!spriteRenderer) engine::LogWarning("SpriteScroller: the sprite renderer is not assigned.");
    else if (spriteRenderer->sprite) spriteRenderer->sprite->GetTexture()->SetRepeats(true);
}

void SpriteScroller::OnFrame() {
    if (!spriteRenderer) return;
    engine::Vec2& offset = spriteRenderer->OwnMaterial().pictureOffset;
    // Keeping just the fraction holds the offset from 0 up to 1, so it can't grow and lose
    // precision: 0.95 + 0.1 becomes 0.05. Negative speeds work as well, as fract turns -0.02 into
    // 0.98.
    offset = glm::fract(offset + engine::Vec2(scrollSpeedX, scrollSpeedY) * engine::TheClock().delta);
}

void SpriteDissolveEffect::OnCreated() {
    _transitionSpriteRenderer = Owner().Get<engine::SpriteRenderer>();
    if (_transitionSpriteRenderer && _mainSpriteRenderer)
        _transitionSpriteRenderer->sprite = _mainSpriteRenderer->sprite;
    // The flag outlives the signal, so an object that is disabled when the game starts still
    // dissolves once it is enabled.
    if (auto* core = GetWorld().FindAny<GamePlayCore>())
        Listen(*core, core->OnGameStart, {*this, [this](int) { _playOnEnable = true; }});
}

void SpriteDissolveEffect::OnEnabled() {
    const auto* core = GetWorld().FindAny<GamePlayCore>();
    if (_playOnEnable || (core && core->isPlaying)) PlayDissolve();
}

void SpriteDissolveEffect::PlayDissolve() {
    // Without a renderer or a material there is nothing that could take the rate, so no routine
    // starts.
    if (!_transitionSpriteRenderer || !_transitionSpriteRenderer->material) return;
    EndRoutines();
    Start(AnimateDissolve());
}

engine::Routine SpriteDissolveEffect::AnimateDissolve() {
    const auto show = [this](float part) {
        // Reverse runs the same curve backwards: at part 0 it shows _maxRate, at part 1 it shows
        // 0.
        _transitionSpriteRenderer->values.Set("_Rate", _maxRate * (_reverse ? 1 - part : part));
    };
    for (float elapsed = 0; elapsed < _duration; elapsed += engine::TheClock().delta) {
        // The curve may overshoot its ends, so its value is clamped before it is scaled.
        show(Clamp01(_dissolveCurve.At(elapsed / _duration)));
        co_await engine::NextFrame();
    }
    show(1);
}

void SpriteGroupAlpha::SetAlpha(float alpha) {
    _alpha = alpha;
    // Overwrites the alpha of each sprite rather than multiplying it, so differences between them
    // are lost.
    for (auto* sprite : Owner().GetAllBelow<engine::SpriteRenderer>(engine::Inactive::Include)) sprite->color.a = alpha;
}

void AlphaGradient::SetupMaterial() {
    if (!spriteRenderer) spriteRenderer = Owner().Get<engine::SpriteRenderer>();
    // Keeps the material from an earlier call, along with the values set on it since.
    if (material_ || !spriteRenderer) return;
    spriteRenderer->material = material_ = &engine::Material::Make("Custom/AlphaGradient");
    SetAlpha(0.2f);
}

void AlphaGradient::SetAlpha(float alpha) {
    if (material_) material_->Set("_Alpha", alpha);
}

void AlphaGradient::SetPercentage(float part) {
    if (material_) material_->Set("_Percentage", part);
}

void AlphaGradient::OnDestroyed() {
    if (material_) material_->Destroy();
}

void CopyImageFromTarget::OnFrame() {
    if (!sourceObject) return;
    // The sprite renderer is asked first; an image beside it is then ignored.
    if (const auto* source = sourceObject->Get<engine::SpriteRenderer>()) {
        auto& own = Owner().GetOrAdd<engine::SpriteRenderer>();
        own.sprite = source->sprite;
        own.flipX = source->flipX;
        own.flipY = source->flipY;
    } else if (const auto* image = sourceObject->Get<engine::Image>()) {
        Owner().GetOrAdd<engine::Image>().sprite = image->sprite;
    }
}

}  // namespace game

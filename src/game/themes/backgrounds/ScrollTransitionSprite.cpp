#include "game/themes/backgrounds/ScrollTransitionSprite.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"

namespace game {
namespace {

constexpr std::string_view ThresHoldKey = "_ThreshHold";

}  // namespace

// The renderer has the material only during a sweep: a shader on every pixel of the screen is dear without a GPU.
void ScrollTransitionSprite::OnCreated() {
    if (!_renderer) _renderer = Owner().Get<engine::SpriteRenderer>();
    if (!_renderer || !_renderer->material) return;
    _material = _renderer->OwnMaterial();
    _renderer->material = nullptr;
    if (_maskTexture) _material->Set("_MaskTex", _maskTexture.Get());
    _material->Set("_CutOffRange", _cutOffRange);
    _material->Set("_ScrollSpeed", _scrollSpeed);
    SetMaskOffset(_maskOffset);
}

void ScrollTransitionSprite::SetMaskOffset(engine::Vec2 offset) {
    _maskOffset = offset;
    if (_material) _material->Set("_MaskOffset", offset);
}

float ScrollTransitionSprite::Threshold() const { return _material ? _material->Number(ThresHoldKey) : 1; }

void ScrollTransitionSprite::SetMainSprite(engine::Sprite* sprite) {
    ++sweeps_;
    _renderer->sprite = sprite;
    _renderer->material = nullptr;
    if (_material) _material->Set(ThresHoldKey, 1.0f);
}

void ScrollTransitionSprite::ChangeSprite(engine::Sprite* newSprite, float duration) {
    ChangeSpriteAsync(newSprite, duration > 0 ? duration : _defaultDuration);
}

engine::Task<> ScrollTransitionSprite::ChangeSpriteAsync(engine::Ref<engine::Sprite> newSprite, float duration) {
    co_await ChangeSpriteCoroutine(newSprite, duration);
}

engine::Routine ScrollTransitionSprite::ChangeSpriteCoroutine(engine::Ref<engine::Sprite> newSprite, float duration) {
    if (!_material || !newSprite) co_return;
    const int sweep = ++sweeps_;
    _material->Set("_NextTex", newSprite->GetTexture());
    _renderer->material = _material;
    for (float elapsed = 0; elapsed < duration && newSprite != _renderer->sprite;) {
        elapsed += engine::TheClock().delta;
        _material->Set(ThresHoldKey, 1 - 2 * std::min(elapsed / duration, 1.0f));
        co_await engine::NextFrame();
        if (sweep != sweeps_) co_return;
    }
    SetMainSprite(newSprite.Get());
}

}  // namespace game

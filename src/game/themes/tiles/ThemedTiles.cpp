#include "game/themes/tiles/ThemedTiles.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/player/GlobalService.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

void SetHeight(const engine::Ref<engine::SpriteRenderer>& part, float height) {
    if (part) part->size = {part->Size().x, std::max(height, 1e-4f)};
}

}  // namespace

void TileLongCapybara::SetActiveTouchEffect(bool active) const { SetActiveIfNotNull(_spriteTouchEffect, active); }

void TileLongCapybara::SetSize(float sizeX, float sizeY) {
    TileLongCustom::SetSize(sizeX, sizeY);
    if (_spriteTouchEffect) TovHelpers::SetLocalX(*_spriteTouchEffect, 0);
    SetActiveTouchEffect(false);
}

void TileLongCapybara::SetLengthSpriteLong(float length) {
    TileLongCustom::SetLengthSpriteLong(length);
    if (spriteLine) SetHeight(spriteLine, GetYTop() - tileSizeY / 2.5f - spriteLine->Owner().Position().y);
}

void TileLongCapybara::DoHitEffect(Vec3 worldPosition) {
    TileLongCustom::DoHitEffect(worldPosition);
    SetActiveTouchEffect(true);
    if (_spriteTouchEffect) TovHelpers::SetY(*_spriteTouchEffect, worldPosition.y);
}

void TileLongCapybara::DoUpdateHitEffect(Vec3 filledTo) {
    TileLongCustom::DoUpdateHitEffect(filledTo);
    if (_spriteTouchEffect) TovHelpers::SetY(*_spriteTouchEffect, filledTo.y);
}

void TileLongCapybara::EndHitEffect() {
    TileLongCustom::EndHitEffect();
    SetActiveTouchEffect(false);
}

void TileLongCircular::SetBoxSize(float sizeX, float sizeY, float offsetY) {
    const Vec3 scale = sprite->Owner().LocalScale();
    TileLongDefault::SetBoxSize(sizeX / scale.x, sizeY / scale.y, offsetY / scale.y);
    if (!middleLineSprite) return;
    TovHelpers::SetLocalY(middleLineSprite->Owner(), 1);
    SetHeight(middleLineSprite, GetYTop() - middleLineSprite->Owner().Position().y);
}

void TileLongOverlayKpop::SetSize(float sizeX, float sizeY) {
    TileLongDefault::SetSize(sizeX, sizeY);
    TovHelpers::SetSizeX(spriteEffect, spriteLong->WorldBounds().Size().x);
}

void TileLongOverlayKpop::OnReuse() {
    TileLongDefault::OnReuse();
    messages_.Add(MessageBusType::ChangeSprite, {this, &TileLongOverlayKpop::OnBackgroundChange});
    SetMoodEffectByIndex(GlobalService::Instance().bgIdxMoodChange);
}

void TileLongOverlayKpop::OnUnused() {
    TileLongDefault::OnUnused();
    messages_.Clear();
}

void TileLongOverlayKpop::SetMoodEffectByIndex(int index) const {
    if (index < 0 || index >= std::ssize(_effectData)) return;
    const auto& [effect, blink] = _effectData[static_cast<std::size_t>(index)];
    if (effect) spriteEffect->sprite = effect;
    if (blink && !blinks.empty() && blinks.front()) blinks.front()->sprite = blink;
}

void TileLongOverlayKpop::SetLinePositionY(float from, float gapAtTop) const {
    if (!spriteLine) return;
    TovHelpers::SetLocalY(spriteLine->Owner(), from);
    SetHeight(spriteLine, spriteLong->Size().y - from - gapAtTop);
}

void TileLongOverlayKpop::SetLengthSpriteLong(float length) {
    TileLongDefault::SetLengthSpriteLong(length);
    SetLinePositionY(_spriteLineOffsetWithTile, _spriteLineOffsetWithTile);
}

void TileLongOverlayKpop::UpdateSpriteSize() {
    const float filled = spriteEffect->Owner().LocalPosition().y + spriteEffect->Size().y;
    SetLinePositionY(filled - _spriteLineOffsetWithSpriteEffect,
                     _spriteLineOffsetWithSpriteEffect + _spriteLineOffsetWithTile);
}

}  // namespace game

#include "game/themes/tiles/ThemedTiles.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/judging/ISnapPosition.h"
#include "game/player/GlobalService.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

constexpr float kDotEvery = 3;  // units

void SetHeight(const engine::Ref<engine::SpriteRenderer>& part, float height) {
    if (part) part->size = {part->Size().x, std::max(height, 1e-4f)};
}

}  // namespace

// --- short

void TileShortCapybara::Setup(const NotePtr& note, const Place& place) {
    TileShort::Setup(note, place);
    if (_capyBaraIconDecor) _capyBaraIconDecor->color.a = 1;
}

void TileShortCapybara::DoHitEffect(Vec3 worldPosition) {
    TileShort::DoHitEffect(worldPosition);
    if (_capyBaraIconDecor) _capyBaraIconDecor->color.a = 0.2f;
}

void TileShortBoy::Setup(const NotePtr& note, const Place& place) {
    TileShort::Setup(note, place);
    TapVFX.Setup(CurrentCamera() ? &CurrentCamera()->Owner() : nullptr);
}

void TileShortBoy::DoHitEffect(Vec3 worldPosition) {
    TileShort::DoHitEffect(worldPosition);
    sprite->color.a = 0;
    TapVFX.Hit(Position() + Vec3(0, tileSizeX / 2, 0));
}

void TileShortBoy::OnDestroyed() {
    TileShort::OnDestroyed();
    TapVFX.Dispose();
}

void TileShortCircular::Setup(const NotePtr& note, const Place& place) {
    TileShortBoy::Setup(note, place);
    SetActiveIfNotNull(dotLine, true);
}

void TileShortCircular::DoHitEffect(Vec3 worldPosition) {
    TileShortBoy::DoHitEffect(worldPosition);
    SetActiveIfNotNull(dotLine, false);
}

// --- long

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

void TileLongAnime::SetLengthSpriteLong(float length) {
    TileLongDefault::SetLengthSpriteLong(length);
    for (const auto& dot : _noteLongDotList) dot->SetActive(false);
    if (!_noteLongDot) return;
    std::size_t dots = 0;
    for (float y = (spriteCircle ? spriteCircle->Owner().LocalPosition().y : 0) + kDotEvery; y < length;
         y += kDotEvery) {
        engine::Entity& dot = GetPoolDot(dots++);
        dot.SetLocalPosition({0, y, 0});
        dot.SetActive(true);
    }
}

engine::Entity& TileLongAnime::GetPoolDot(std::size_t index) {
    if (index == _noteLongDotList.size()) _noteLongDotList.emplace_back(engine::Copy(*_noteLongDot, &Owner()));
    return *_noteLongDotList[index];
}

void TileLongDecor::SetSize(float sizeX, float sizeY) {
    TileLongDefault::SetSize(sizeX, sizeY);
    SetEnabledIfNotNull(_decor, true);
    if (_decor && spriteLine) _decor->sortingOrder = spriteLine->sortingOrder;
}

void TileLongDecor::SetLengthSpriteLong(float length) {
    TileLongDefault::SetLengthSpriteLong(length);
    if (_decor) TovHelpers::SetLocalY(_decor->Owner(), _posDecorInit);
}

void TileLongDecor::DoHitEffect(Vec3 worldPosition) {
    TileLongDefault::DoHitEffect(worldPosition);
    if (!_decor) return;
    _decor->Owner().SetPosition({Position().x, worldPosition.y, 0});
    _decor->sortingOrder = spriteEffect->sortingOrder + 1;
}

void TileLongDecor::FollowFinger(Vec3 place) {
    if (_isDissolveMode) {
        TileLongDefault::FollowFinger(place);
        if (_decor) _decor->Owner().SetPosition(Position() + Vec3(0, _offetDecor, 0));
        return;
    }
    const Vec3 shown = _snapPosition ? _snapPosition->GetSnapPosition(this).value_or(place) : place;
    ShowFillUpTo(shown.y);
    if (effectTouch) TovHelpers::SetY(*effectTouch, place.y);
    if (_decor) TovHelpers::SetY(_decor->Owner(), shown.y + distanFillNoteWithTouch + _offetDecor);
    lastUpdatePos = place + Vec3(0, distanFillNoteWithTouch, 0);
    if (GetYTop() <= lastUpdatePos.y) OnHitCompleted();
}

void TileLongDecor::EndHitEffect() {
    TileLongDefault::EndHitEffect();
    SetEnabledIfNotNull(_decor, false);
}

// Unlike the usual long tile it says only once that it is done.
void TileLongDecor::OnHitCompleted() {
    CompleteTile();
    spriteLong->color.a = 0.4f;
    StopHaptic();
}

}  // namespace game

/*
 * Gives a long tile the filling and blink sprites of the current background, and lets its line
 * shrink from below as the filling rises. It listens for background changes only between OnReuse
 * and OnUnused.
 */
#include "game/themes/tiles/TileLongOverlayKpop.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/kit/media/RendererHelpers.h"
#include "game/player/GlobalService.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileLongOverlayKpop::SetSize(float sizeX, float sizeY) {
    TileLongDefault::SetSize(sizeX, sizeY);
    TovHelpers::SetSizeX(spriteEffect, spriteLong->WorldBounds().Size().x);
}

void TileLongOverlayKpop::OnReuse() {
    TileLongDefault::OnReuse();
    messages_.Add(MessageBusType::ChangeSprite, {this, &TileLongOverlayKpop::OnBackgroundChange});
    // Changes that came while the tile was unused were not heard, so the current index is read
    // here.
    SetMoodEffectByIndex(GlobalService::Instance().bgIdxMoodChange);
}

void TileLongOverlayKpop::OnUnused() {
    TileLongDefault::OnUnused();
    messages_.Clear();
}

void TileLongOverlayKpop::SetMoodEffectByIndex(int index) const {
    // A message without a number comes in as -1 and, like an index past the list, leaves the
    // sprites alone.
    if (index < 0 || index >= std::ssize(_effectData)) return;
    const auto& [effect, blink] = _effectData[static_cast<std::size_t>(index)];
    if (effect) spriteEffect->sprite = effect;
    if (blink && !blinks.empty() && blinks.front()) blinks.front()->sprite = blink;
}

void TileLongOverlayKpop::SetLinePositionY(float from, float gapAtTop) const {
    if (!spriteLine) return;
    TovHelpers::SetLocalY(spriteLine->Owner(), from);
    // In a tile 10 high, a start of 1 and a gap of 1 leave a line of 8.
    SetDrawnHeight(*spriteLine, spriteLong->Size().y - from - gapAtTop);
}

void TileLongOverlayKpop::SetLengthSpriteLong(float length) {
    TileLongDefault::SetLengthSpriteLong(length);
    SetLinePositionY(_spriteLineOffsetWithTile, _spriteLineOffsetWithTile);
}

void TileLongOverlayKpop::UpdateSpriteSize() {
    const float filled = spriteEffect->Owner().LocalPosition().y + spriteEffect->Size().y;
    // Both offsets go into the gap, so the upper end stays put while the lower one rises. In a
    // tile 10 high filled to 4, the defaults start the line at 3.8 with a height of 10 - 3.8 - 1.2
    // = 5, ending at 8.8.
    SetLinePositionY(filled - _spriteLineOffsetWithSpriteEffect,
                     _spriteLineOffsetWithSpriteEffect + _spriteLineOffsetWithTile);
}

}  // namespace game

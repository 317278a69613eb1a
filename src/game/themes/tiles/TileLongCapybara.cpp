/*
 * Adds a picture to the custom long tile. Sizing hides it, a hit shows it at the height of the
 * touch, updates of the hold move it to the end of the filling, and the end of the hold hides it
 * again. Each override lets its base act first.
 */
#include "game/themes/tiles/TileLongCapybara.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/kit/media/RendererHelpers.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void TileLongCapybara::SetActiveTouchEffect(bool active) const { SetActiveIfNotNull(_spriteTouchEffect, active); }

void TileLongCapybara::SetSize(float sizeX, float sizeY) {
    TileLongCustom::SetSize(sizeX, sizeY);
    // Hits and updates set only its height, so its sideways place is settled here.
    if (_spriteTouchEffect) TovHelpers::SetLocalX(*_spriteTouchEffect, 0);
    SetActiveTouchEffect(false);
}

void TileLongCapybara::SetLengthSpriteLong(float length) {
    TileLongCustom::SetLengthSpriteLong(length);
    // Ends below the top by tileSizeY / 2.5: with a top at 20, a tileSizeY of 5 and the line at 3,
    // it is 20 - 2 - 3 = 15 high.
    if (spriteLine) SetDrawnHeight(*spriteLine, GetYTop() - tileSizeY / 2.5f - spriteLine->Owner().Position().y);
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

}  // namespace game

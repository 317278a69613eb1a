/*
 * Carries a decor sprite along the filling of a held long tile. Sizing makes it visible and a new
 * length puts it at its resting height; a hit brings it to the touch, FollowFinger moves it on,
 * and the end of the hit effect hides it.
 */
#include "game/themes/tiles/TileLongDecor.h"

#include "game/gameplay/judging/ISnapPosition.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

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
    // One above the filling, which would otherwise be able to cover it; SetSize puts it back level
    // with the line.
    _decor->sortingOrder = spriteEffect->sortingOrder + 1;
}

void TileLongDecor::FollowFinger(Vec3 place) {
    // In this mode the base follows the finger, and the decor keeps a fixed distance from the
    // tile's own position.
    if (_isDissolveMode) {
        TileLongDefault::FollowFinger(place);
        if (_decor) _decor->Owner().SetPosition(Position() + Vec3(0, _offetDecor, 0));
        return;
    }
    // A snap position changes only where filling and decor are drawn. Touch effect and completion
    // go by the finger's real place.
    const Vec3 shown = _snapPosition ? _snapPosition->GetSnapPosition(this).value_or(place) : place;
    ShowFillUpTo(shown.y);
    if (effectTouch) TovHelpers::SetY(*effectTouch, place.y);
    if (_decor) TovHelpers::SetY(_decor->Owner(), shown.y + distanFillNoteWithTouch + _offetDecor);
    lastUpdatePos = place + Vec3(0, distanFillNoteWithTouch, 0);
    // With distanFillNoteWithTouch at 1 and the top at 11, a finger at 10 completes the tile.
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
    EndHold();
}

}  // namespace game

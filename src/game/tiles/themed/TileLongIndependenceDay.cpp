#include "game/tiles/themed/TileLongIndependenceDay.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileLongIndependenceDay::DoHitEffect(Vec3 worldPosition) {
    finger.Press(worldPosition);
    spriteEffect->SetEnabled(true);
    if (effectTouch1) effectTouch1->SetActive(true);
}

void TileLongIndependenceDay::DoUpdateHitEffect(Vec3 filledTo) {
    if (effectTouch1) TovHelpers::SetY(*effectTouch1, filledTo.y);
    spriteEffect->size = {spriteEffect->Size().x, Filled(filledTo)};
}

void TileLongIndependenceDay::ResetContent(bool isShow) {
    spriteEffect->SetEnabled(isShow);
    if (spriteLine) spriteLine->SetEnabled(isShow);
    if (effectTouch1) effectTouch1->SetActive(false);
}

void TileLongIndependenceDay::EndHitEffect() {
    finger.Lift();
    if (effectTouch1) effectTouch1->SetActive(false);
}

}  // namespace game

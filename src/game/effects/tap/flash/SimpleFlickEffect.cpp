/*
 * Replaces a flicked tile with a copy and plays the arrow animation for its direction. SetUp hides
 * the tile, and Flash keeps passing the two public intensity fields to the material until the
 * duration is over.
 */
#include "game/effects/tap/flash/SimpleFlickEffect.h"

#include "engine/motion/skeletons/Skeleton.h"
#include "engine/time/Clock.h"
#include "game/effects/tap/flash/TileFlash.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

void SimpleFlickEffect::SetUp(const TapEffectInput& data) {
    auto* const* hit = std::get_if<TileBase*>(&data);
    if (!hit || !*hit || !(*hit)->sprite) return;
    TileBase& tile = **hit;
    // The picture is copied before the tile is made transparent.
    TileFlash::LayOver(*_spriteRenderer, *tile.sprite, std::nullopt);
    tile.sprite->color.a = 0;
    _direction = GetNoteDirection(*tile.noteData);
}

void SimpleFlickEffect::PlayEffect(float duration) {
    if (_skeletonAnimation) _skeletonAnimation->Play(std::string(ToAnimationName(_direction)));
    Start(Flash(duration));
}

engine::Routine SimpleFlickEffect::Flash(float duration) {
    for (float elapsed = 0; elapsed <= duration; elapsed += engine::TheClock().delta) {
        // Waiting for the end of the frame lets values changed during that frame reach the
        // material.
        co_await engine::EndOfFrame();
        TileFlash::Write(*_spriteRenderer, _whiteIntensity, _overallAlpha);
    }
    Complete();
}

}  // namespace game

/*
 * Flies the sprite of a hit note along a quadratic curve and gives the object back to its pool at
 * the end. OnHit settles the path, the duration and the spin once; OnFrame then works out place,
 * turn, size and opacity from the time that has passed. ResetLook undoes what an earlier flight
 * left on the object, since it is used again.
 */
#include "game/safemode/vellotap/effects/NoteHitFly.h"

#include "engine/base/math/Random.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "game/safemode/vellotap/notes/ObjectPoolManager.h"
#include "game/safemode/vellotap/play/GamePlayController.h"

namespace game::vellotap {

using engine::Ease;
using engine::Vec2;

void NoteHitFly::ResetLook() {
    isFlying_ = false;
    Owner().SetLocalScale({1, 1, 1});
    Owner().SetLocalAngles({0, 0, 0});
    _spriteRenderer->color.a = 1;
}
void NoteHitFly::Return() { GamePlayController::Instance().Pools().ReturnNoteHitFly(*this); }

void NoteHitFly::OnHit(Vec2 start, const NoteData& noteData, engine::Ref<engine::Sprite> sprite) {
    const engine::Camera* camera = Cam();
    const bool staysThere = noteData.type == NoteType::Long || noteData.type == NoteType::Rapid || noteData.IsHeart();
    // A hit with nothing to fly gives the object back at once, before its look or state is
    // touched.
    if (!sprite || staysThere || !camera) return Return();
    ResetLook();
    Owner().SetPosition({start, 0});
    _spriteRenderer->sprite = sprite;

    engine::Random& chance = engine::TheRandom();
    const engine::Rect seen = camera->VisibleArea();
    // The end lies in the middle half of the view, less the padding: a view from -5 to 5 with a
    // padding of 0.15 gives -2.35 to 2.25.
    const float endY = chance.Float(seen.y * 0.5f + yPadding, (seen.Top() - 0.2f) * 0.5f - yPadding);
    // A note left of the middle leaves on the left, any other on the right.
    const float side = start.x < seen.Center().x ? -1.0f : 1.0f;
    start_ = start;
    end_ = {side < 0 ? seen.x - sideExitMargin : seen.Right() + sideExitMargin, endY};
    // The share of the way at which the bow is pulled up, from 0.5 to 0.85; the default bias of
    // 0.2 gives 0.7.
    const float bias = std::clamp(0.5f + std::clamp(apexForwardBias, 0.0f, 0.35f), 0.0f, 1.0f);
    // The curve bends toward this point without reaching it: with both ends at height 0 and an
    // arcHeight of 0.6 it climbs to 0.3.
    control_ = {start_.x + (end_.x - start_.x) * bias + side * wobble,
                std::max(start_.y, end_.y) + std::max(arcHeight, 0.05f)};
    duration_ = chance.Float(durationRange.x, durationRange.y);
    spin_ = side * chance.Float(spinDegrees.x, spinDegrees.y);
    time_ = 0;
    isFlying_ = true;
}

void NoteHitFly::OnFrame() {
    if (!isFlying_) return;
    time_ += engine::TheClock().delta;
    const float t = std::min(time_ / duration_, 1.0f), u = 1 - t;
    const Vec2 place = u * u * start_ + 2 * u * t * control_ + t * t * end_;
    Owner().SetPosition({place, 0});
    Owner().SetLocalAngles({0, 0, spin_ * engine::Eased(Ease::OutQuad, t)});
    // A half wave that adds up to 0.2 to the size, at its highest halfway through startPunch.
    const float punch = time_ < startPunch ? 0.2f * std::sin(time_ / startPunch * std::numbers::pi_v<float>) : 0;
    const float scale = 1 + (0.8f - 1) * engine::Eased(Ease::OutSine, t) + punch;
    Owner().SetLocalScale({scale, scale, 1});
    // With a duration of 1, a fade of 0.3 and a delay of 0.1, fading runs from 0.6 to 0.9, so the
    // note is clear shortly before it lands.
    const float faded = (time_ - (duration_ - fadeOutTime - fadeStartDelay)) / fadeOutTime;
    _spriteRenderer->color.a = 1 - engine::Eased(Ease::InSine, std::clamp(faded, 0.0f, 1.0f));
    if (t >= 1) Return();
}

}  // namespace game::vellotap

/*
 * Plays one flight at a time as a routine: back to the start, along the curve while scaling to 1,
 * then the bursts, then the caller's callback. The curve is sampled into points once, when the
 * flight begins.
 */
#include "game/effects/scenes/CurveMoveAnimation.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "game/effects/Showing.h"

namespace game {

void CurveMoveAnimation::PlayAnimation(engine::Delegate<void()> OnCompleteCallBack, float time) {
    // The earlier flight ends before the object is put back and the callback replaced. A time
    // above 0 is kept for later calls too.
    startAnimation.End();
    ResetAim();
    if (time > 0) totalTime = time;
    OnComplete = std::move(OnCompleteCallBack);
    startAnimation = Start(Fly());
}

void CurveMoveAnimation::ResetAim() {
    Owner().SetLocalPosition(beginPos);
    HideBurstsAtTarget();
}

void CurveMoveAnimation::HideBurstsAtTarget() const {
    for (const auto& burst : {bigStarEffectStep1, starEffectStep2}) {
        if (burst) burst->Owner().SetPosition(targetPoint->Position());
        Show(burst, false);
    }
}

engine::Vec3 CurveMoveAnimation::CalculateBezierPoint(float t) const {
    // Cubic Bézier weights: at t = 0.5 they are 1/8, 3/8, 3/8 and 1/8. The first point is where
    // the object is now, so the curve has to be sampled before it moves.
    const float u = 1 - t;
    return u * u * u * Owner().Position() + 3 * u * u * t * controlPoint1->Position() +
           3 * u * t * t * controlPoint2->Position() + t * t * t * targetPoint->Position();
}

std::vector<engine::Vec3> CurveMoveAnimation::CalculateBezierCurvePoints(int segments) const {
    // Ten segments give eleven points, both ends included; 0 or less counts as one segment, which
    // avoids a division by zero.
    segments = std::max(segments, 1);
    std::vector<engine::Vec3> points;
    for (int i = 0; i <= segments; ++i) {
        points.push_back(CalculateBezierPoint(static_cast<float>(i) / static_cast<float>(segments)));
    }
    return points;
}

engine::Routine CurveMoveAnimation::Fly() {
    co_await engine::EndOfFrame();
    isMoveEffectDone = false;
    engine::Sequence()
        .Append(engine::FollowPath(Owner(), CalculateBezierCurvePoints(numSegments), totalTime)
                    .SetEase(engine::Ease::OutSine))
        .Join(engine::ScaleTo(Owner(), 1, totalTime).SetEase(engine::Ease::OutSine))
        .SetLife(Owner())
        .OnComplete({*this, [this] { isMoveEffectDone = true; }});
    co_await engine::Until([this] { return isMoveEffectDone; });
    HideBurstsAtTarget();
    for (const auto& burst : std::array{bigStarEffectStep1, starEffectStep2}) {
        if (!burst) continue;
        Show(burst, true);
        // Waiting for the whole burst keeps the second from overlapping the first; a missing burst
        // costs no time.
        co_await engine::Seconds(burst->duration);
    }
    HideBurstsAtTarget();
    if (OnComplete) OnComplete();
}

}  // namespace game

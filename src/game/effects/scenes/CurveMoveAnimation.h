#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Flies its object along a Bézier curve to a target, where two bursts then play one after the other.
class CurveMoveAnimation : public engine::Component {
public:
    engine::Ref<engine::Entity> controlPoint1, controlPoint2, targetPoint;
    float totalTime = 1;
    int numSegments = 10;
    engine::Ref<engine::Particles> bigStarEffectStep1, starEffectStep2;

    void PlayAnimation(engine::Delegate<void()> OnCompleteCallBack = {}, float time = 0);  // 0 keeps `totalTime`
    void ResetAim();
    void Init() { ResetAim(); }
    std::vector<engine::Vec3> CalculateBezierCurvePoints(int segments) const;
    engine::Vec3 CalculateBezierPoint(float t) const;
    DESCRIBED(CurveMoveAnimation, controlPoint1, controlPoint2, targetPoint, totalTime, numSegments, bigStarEffectStep1,
              starEffectStep2, ResetAim)

private:
    void OnCreated() override { beginPos = Owner().LocalPosition(); }
    void HideBurstsAtTarget() const;
    engine::Routine Fly();

    engine::Delegate<void()> OnComplete;
    engine::Vec3 beginPos{0};  // within its parent: canvases move with the screen
    engine::Started startAnimation;
    bool isMoveEffectDone = false;
};

}  // namespace game

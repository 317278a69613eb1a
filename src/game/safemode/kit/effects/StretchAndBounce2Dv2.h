#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Canvas;
class Label;
}  // namespace engine

namespace game::safemode {

// Stretches its object along its motion and tilts it with it. What it did a little earlier comes back weaker, as
// inertias that squash and stretch in turn.
class StretchAndBounce2Dv2 final : public engine::Component {
public:
    engine::Ref<engine::Entity> RelativeObject;  // only motion relative to this object counts
    bool UseScreenLengthForVelocityCalculation = true;
    float ScaleStrength = 500, ScaleMax = 1;
    float RotationStrength = 75000, RotationMax = 0.5f;  // the most that it tilts, as a part of 90 degrees
    float SmoothTime = 0.05f;
    bool BaseInverseStretchEffect = false;  // squashes first
    engine::Curve VelocityToStrength = engine::Curve::Straight(0, 1);
    float LowVelocitySkipThresholdPercentage = 0.05f;
    bool LockRotationAxisX = false, LockRotationAxisY = false, LockRotationAxisZ = false;
    bool IsBouncy = true;
    float InertiaInitialDelay = 0.25f;
    int InertiaCount = 2;
    float InertiaDelayTimeMultiplier = 0.62f, InertiaInitialStrength = 0.62f, InertiaStrengthMultiplier = 0.62f;
    float InverseStretchMinFlipTimer = 0.05f;
    engine::Ref<engine::Label> DebugText;

    // As if it moved so fast, for so many fixed steps: parts of the screen a second.
    void DoStretchingDirectional(float fX, float fY, int frameDuration);
    void DoStretchingRandom(float minRange, float maxRange, int frameDuration);
    void ResetAllStates();
    engine::Vec3 ConvertWorldVelocityToScreenPixels(engine::Vec3 velocity) const;
    engine::Vec3 ConvertScreenPixelsToWorldVelocity(engine::Vec3 pixels) const;

    DESCRIBED(StretchAndBounce2Dv2, RelativeObject, UseScreenLengthForVelocityCalculation, ScaleStrength, ScaleMax,
              RotationStrength, RotationMax, SmoothTime, BaseInverseStretchEffect, VelocityToStrength,
              LowVelocitySkipThresholdPercentage, LockRotationAxisX, LockRotationAxisY, LockRotationAxisZ, IsBouncy,
              InertiaInitialDelay, InertiaCount, InertiaDelayTimeMultiplier, InertiaInitialStrength,
              InertiaStrengthMultiplier, InverseStretchMinFlipTimer, DebugText, DoStretchingDirectional,
              DoStretchingRandom, ResetAllStates)

private:
    struct VelocitySample {
        engine::Vec3 velocity;
        double time;
    };
    struct InertiaState {
        engine::Vec3 velocity;
        float strength;
        bool wantsToFlipInverse;
    };
    struct Motion {  // what the object is stretched by
        float strength = 0, magnitude = 0;
        engine::Vec3 velocity{0};
        bool isInverse = false;
    };
    struct Measure {
        engine::Vec3 velocity, processed;
        float normalization;
    };

    void OnCreated() override;
    void OnFixedStep() override;
    void OnDisabled() override;
    void Rest();

    engine::Vec3 TakeVelocity();
    Measure MeasureMotion();
    engine::Vec3 Process(engine::Vec3 velocity) const;
    engine::Vec2 PixelsOfUnits() const;
    void RememberVelocity(engine::Vec3 velocity, double now);
    void UpdateInertias(double now);
    Motion ChooseMotion(const Measure& measure, float threshold) const;
    void Ease(const Motion& motion, const Measure& measure, float threshold);
    void Report(const Motion& motion, const Measure& measure, float threshold, double now) const;

    engine::Vec3 _originalScale{1}, _previousPosition{0}, _relativeObjectPreviousPosition{0};
    engine::Quat _originalRotation{1, 0, 0, 0};
    engine::Vec3 _currentScaleVelocityRef{0}, _currentRotationVelocityRefEuler{0};
    std::vector<VelocitySample> _velocityHistory;
    std::vector<InertiaState> _currentInertiaStates;
    bool _currentInverseStretchEffect = false;
    double _lastInverseFlipTime = 0;
    engine::Vec3 _simulatedVelocityOverride{0};
    int _simulatedFramesRemaining = 0;
    engine::Ref<engine::Canvas> _parentCanvas;
    engine::Vec2 stretch_{0};  // as the curve gave it, for the report
};

}  // namespace game::safemode

#pragma once
#include "game/kit/signals/Listener.h"

namespace game {

// Lets the camera wander around its resting place, along random waypoints that close in on it.
class CameraTransformShaker : public Listener {
public:
    float _intensity = 0.2f, _duration = 0.2f;  // the flag's go before these
    float _noiseAngleInfluence = 0.5f;          // how far a new leg may lead away from straight back
    float _dampingStrength = 0.5f;

    // Whether shakes are wanted at all; if so, their strength and length are the flag's.
    static bool TakeConfig(float& intensity, float& duration);
    void StartShaking() { StartShakingWithCustomParams(_intensity, _duration); }
    void StartShakingWithCustomParams(float intensity, float duration);
    float GetDampingFactor(float progress) const;
    DESCRIBED(CameraTransformShaker, _intensity, _duration, _noiseAngleInfluence, _dampingStrength, StartShaking)

private:
    void OnCreated() override { _originalPosition = Owner().LocalPosition(); }
    void OnEnabled() override;
    void OnEndTileLongOverlay(const Message& message);
    engine::Routine Shake(float intensity, float duration);

    engine::Vec3 _originalPosition{0};
    engine::Started shaking_;
};

}  // namespace game

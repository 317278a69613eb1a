#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/TileSignals.h"

namespace engine {
class Camera;
}  // namespace engine

namespace game {

class TileSpam;

// Drives the size of the play camera: zooms in while held tiles ask for it, and shakes the size meanwhile. Zooms nest;
// a shake runs beside a zoom and is seen only during one.
class CameraOrthographicSizeShaker : public Listener, public Injected<CameraOrthographicSizeShaker> {
public:
    engine::Ref<engine::Camera> _camera;
    float _intensity = 0.2f, _duration = 0.2f;  // the flag's go before these
    engine::Ease _ease = engine::Ease::OutQuad;
    float _overshoot = 1.70158f, _period = 0;

    void Construct(SignalBus* signalBus, IThemeManager* themeManager);
    void StartShaking() { StartShakingWithCustomParams(_intensity, _duration); }
    void StartShakingWithCustomParams(float intensity, float duration);
    void OnStartZoom(const StartCameraZoomSignal& signal);
    void OnStopZoom(const StopCameraZoomSignal& signal);
    DESCRIBED(CameraOrthographicSizeShaker, _camera, _intensity, _duration, _ease, _overshoot, _period, StartShaking)

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    bool Reacts() const;
    void OnMoodChange(const Message& message);
    void OnAllLaneStrongHit(const Message&);
    void OnStreakMilestone();
    void EndZoom();
    engine::Tween Drive(float& value, float end, float seconds);

    SignalBus* _signalBus = nullptr;
    engine::Ref<IThemeManager> _themeManager;
    engine::Tween _shakeTween, _zoomTween;
    std::optional<float> _originalOrthographicSize;  // while a zoom is active
    float _currentBaseSize = 0, _currentShakeOffset = 0;
    int _zoomCounter = 0;
};

// Lets the camera wander around its resting place, along random waypoints that close in on it.
class CameraTransformShaker : public Listener {
public:
    float _intensity = 0.2f, _duration = 0.2f;  // the flag's go before these
    float _noiseAngleInfluence = 0.5f;          // how far a new leg may lead away from straight back
    float _dampingStrength = 0.5f;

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

// Punches the camera in at each tap on the spam tile beside it, and shakes it back to rest when the tile bursts.
class SpamNoteCameraShakeEffect : public Listener, public Injected<SpamNoteCameraShakeEffect> {
public:
    engine::Ref<TileSpam> _spamNoteBehaviourScript;
    float _orthographicZoomAmount = 2, _zoomTransitionDuration = 0.1f, _zoomDecaySpeed = 1, _shakeDuration = 0.1f;
    engine::Vec3 _directionalShakeStrength{0.5f, 0.5f, 0}, _cameraFollowMovementFraction{0.5f, 0.3f, 0};
    engine::Ease _shakeEase = engine::Ease::OutQuad, _cameraFollowEase = engine::Ease::OutSine;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    DESCRIBED(SpamNoteCameraShakeEffect, _spamNoteBehaviourScript, _orthographicZoomAmount, _zoomTransitionDuration,
              _zoomDecaySpeed, _shakeDuration, _directionalShakeStrength, _cameraFollowMovementFraction, _shakeEase,
              _cameraFollowEase)

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    void OnZoom(const SpamNoteCameraZoomSignal& signal);
    void OnShake(const SpamNoteCameraShakeSignal&);
    void Rest();

    SignalBus* _signalBus = nullptr;
    engine::Ref<engine::Camera> _camera;
    engine::Tween _cameraFollowTween, shake_;
    float _originalOrthographicSize = 0;
    bool _isZoomedIn = false, isLeaning_ = false;
};

}  // namespace game

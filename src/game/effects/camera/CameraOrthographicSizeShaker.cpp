/*
 * Moves a camera's orthographic size by two tweened numbers: a base size driven by zoom signals
 * and an offset driven by shakes. OnLateFrame writes their sum, but only while
 * _originalOrthographicSize holds a value, which is from the first start signal until EndZoom.
 * Construct stores the bus that OnEnabled hands to Listen, so it has to come first.
 */
#include "game/effects/camera/CameraOrthographicSizeShaker.h"

#include <numbers>

#include "engine/draw/Camera.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/effects/camera/CameraTransformShaker.h"
#include "game/effects/combo/NewComboEffect.h"
#include "game/gameplay/engine/FieldCamera.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/Listener.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/TileSignals.h"

namespace game {

void CameraOrthographicSizeShaker::Construct(SignalBus* signalBus, IThemeManager* themeManager) {
    _signalBus = signalBus;
    _themeManager = themeManager;
}

void CameraOrthographicSizeShaker::OnEnabled() {
    _currentShakeOffset = 0;
    // Shake triggers depend on this flag, the zoom signals further down on another; either group
    // can be on without the other.
    if (CameraTransformShaker::TakeConfig(_intensity, _duration)) {
        Listen(MessageBusType::MoodChange, {this, &CameraOrthographicSizeShaker::OnMoodChange});
        Listen(MessageBusType::AllLaneStrongHit, {this, &CameraOrthographicSizeShaker::OnAllLaneStrongHit});
        Listen(NewComboEffect::OnStreakMilestoneAchieved(), {this, &CameraOrthographicSizeShaker::OnStreakMilestone});
    }
    if (!Singleton::FeatureConfig().NewUIXLongNote.IsEnabled()) return;
    Listen<StartCameraZoomSignal>(_signalBus, {this, &CameraOrthographicSizeShaker::OnStartZoom});
    Listen<StopCameraZoomSignal>(_signalBus, {this, &CameraOrthographicSizeShaker::OnStopZoom});
}

void CameraOrthographicSizeShaker::OnDisabled() {
    Listener::OnDisabled();
    _shakeTween.Kill();
    _zoomTween.Kill();
    // Comes after the tweens are killed and empties the stored size, so a component disabled in
    // mid-zoom leaves the camera at its original size.
    EndZoom();
}

void CameraOrthographicSizeShaker::OnLateFrame() {
    if (_originalOrthographicSize && _camera) _camera->orthographicSize = _currentBaseSize + _currentShakeOffset;
}

engine::Tween CameraOrthographicSizeShaker::Drive(float& value, float end, float seconds) {
    // Both lambdas hold value by reference, so it must outlive the tween: pass a member, not a
    // local.
    return engine::TweenOf<float>(
        *this, [&value] { return value; }, [&value](const float& now) { value = now; }, end, seconds);
}

void CameraOrthographicSizeShaker::StartShakingWithCustomParams(float intensity, float duration) {
    _shakeTween.Kill(true);
    const auto half = [&](float end) {
        return Drive(_currentShakeOffset, end, duration / 2).SetEase(_ease, _overshoot, _period);
    };
    // One dip and back: intensity 0.2 over 0.2 s takes the offset to -0.2 in 0.1 s and returns it
    // to 0 in the next 0.1 s.
    _shakeTween = engine::Sequence().Append(half(-intensity)).Append(half(0)).SetLife(*this);
}

// A background that moves by itself is restless enough.
bool CameraOrthographicSizeShaker::Reacts() const {
    // Both conditions must hold to silence the shakes; without a theme manager they stay on.
    return !(_themeManager && _themeManager->IsDynamicBackgroundTheme() &&
             Singleton::FeatureConfig().SwitchBackgroundAnim.IsEnabled());
}

void CameraOrthographicSizeShaker::OnMoodChange(const Message& message) {
    if (Reacts() && Singleton::FeatureConfig().CameraShake.Config().MoodChangeEnabled && message.data.Or(0) != 0)
        StartShaking();
}

void CameraOrthographicSizeShaker::OnAllLaneStrongHit(const Message&) {
    const auto& feature = Singleton::FeatureConfig().AllLaneStrongConfig;
    if (!Reacts() || !feature.IsEnabled() || !feature.Config().CameraShakeEnabled) return;
    StartShakingWithCustomParams(feature.Config().CameraShakeIntensity, feature.Config().CameraShakeDuration);
}

void CameraOrthographicSizeShaker::OnStreakMilestone() {
    if (Reacts() && Singleton::FeatureConfig().CameraShake.Config().StreakEnabled) StartShaking();
}

void CameraOrthographicSizeShaker::OnStartZoom(const StartCameraZoomSignal& signal) {
    if (!_camera) return;
    ++_zoomCounter;
    _zoomTween.Kill();
    // Taken by the first zoom only. A nested start, or one during the zoom-out, would otherwise
    // store a zoomed size as the original.
    if (!_originalOrthographicSize) {
        _currentBaseSize = _camera->orthographicSize;  // which another effect may have punched in
        const auto* field = _camera->Owner().Get<FieldCamera>();
        _originalOrthographicSize = field ? field->RestSize() : _currentBaseSize;
    }
    // The target is a share of the original size, so nested zooms do not multiply: 0.9 of 10 gives
    // 9 however often it is asked for.
    _zoomTween = Drive(_currentBaseSize, signal.ZoomInPercentage * *_originalOrthographicSize, signal.Duration)
                     .SetEase(engine::Ease::OutQuad);
}

void CameraOrthographicSizeShaker::OnStopZoom(const StopCameraZoomSignal& signal) {
    // The count drops only while a zoom is active. After two starts the first stop leaves 1 and
    // returns; the second zooms out.
    if (!_camera || !_originalOrthographicSize || --_zoomCounter > 0) return;
    _zoomCounter = 0;
    _zoomTween.Kill();
    _zoomTween = Drive(_currentBaseSize, *_originalOrthographicSize, signal.Duration)
                     .SetEase(engine::Ease::InQuad)
                     .OnComplete({this, &CameraOrthographicSizeShaker::EndZoom});
}

void CameraOrthographicSizeShaker::EndZoom() {
    // Without an active zoom the camera is left alone, so OnDisabled may call this at any time.
    if (_camera && _originalOrthographicSize) _camera->orthographicSize = *_originalOrthographicSize;
    _originalOrthographicSize.reset();
    _zoomCounter = 0;
}

}  // namespace game

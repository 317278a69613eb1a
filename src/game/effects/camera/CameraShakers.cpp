/*
 * Holds three camera effects. Sizer adds a shake offset to a zoomed base size and writes the sum
 * late in the frame. CameraTransformShaker walks its own object around a resting place in a
 * routine. Puncher shrinks the main camera's size on a tap, leans it and lets the size grow back.
 * The first two read their strength and length from one shared flag when enabled, and listen for
 * shakes only if it is on.
 */
#include "game/effects/camera/CameraShakers.h"

#include <numbers>

#include "engine/base/math/Random.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/effects/Showing.h"
#include "game/effects/camera/CameraOrthographicSizeShaker.h"
#include "game/effects/camera/SpamNoteCameraShakeEffect.h"
#include "game/effects/combo/NewComboEffect.h"
#include "game/gameplay/engine/FieldCamera.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/TileSignals.h"
#include "game/tiles/special/TileSpam.h"

namespace game {
namespace {

using engine::Vec3;

}  // namespace

// --- size

using Sizer = CameraOrthographicSizeShaker;

// --- spam tiles

using Puncher = SpamNoteCameraShakeEffect;

namespace {

constexpr float kMostIntensity = 2;

constexpr float kEndSpeed = 4, kStartSpeed = 8;  // of a wandering camera, units a second

constexpr float kPi = std::numbers::pi_v<float>;

// Whether shakes are wanted at all; if so, their strength and length are the flag's.
bool TakeShakeConfig(float& intensity, float& duration) {
    const auto& feature = Singleton::FeatureConfig().CameraShake;
    if (!feature.IsEnabled()) return false;
    // An intensity of 5 becomes 2 and a negative one 0. With the flag off both arguments keep
    // their values.
    intensity = std::clamp(feature.Config().Intensity, 0.0f, kMostIntensity);
    duration = feature.Config().Duration;
    return true;
}

}  // namespace

void Sizer::Construct(SignalBus* signalBus, IThemeManager* themeManager) {
    _signalBus = signalBus;
    _themeManager = themeManager;
}

void Sizer::OnEnabled() {
    _currentShakeOffset = 0;
    if (TakeShakeConfig(_intensity, _duration)) {
        Listen(MessageBusType::MoodChange, {this, &Sizer::OnMoodChange});
        Listen(MessageBusType::AllLaneStrongHit, {this, &Sizer::OnAllLaneStrongHit});
        Listen(NewComboEffect::OnStreakMilestoneAchieved(), {this, &Sizer::OnStreakMilestone});
    }
    if (!Singleton::FeatureConfig().NewUIXLongNote.IsEnabled()) return;
    Listen<StartCameraZoomSignal>(_signalBus, {this, &Sizer::OnStartZoom});
    Listen<StopCameraZoomSignal>(_signalBus, {this, &Sizer::OnStopZoom});
}

void Sizer::OnDisabled() {
    Listener::OnDisabled();
    _shakeTween.Kill();
    _zoomTween.Kill();
    EndZoom();
}

void Sizer::OnLateFrame() {
    // Outside a zoom the size is not written, so a shake's offset then runs unseen and other code
    // may set the size.
    if (_originalOrthographicSize && _camera) _camera->orthographicSize = _currentBaseSize + _currentShakeOffset;
}

engine::Tween Sizer::Drive(float& value, float end, float seconds) {
    return engine::TweenOf<float>(
        *this, [&value] { return value; }, [&value](const float& now) { value = now; }, end, seconds);
}

void Sizer::StartShakingWithCustomParams(float intensity, float duration) {
    _shakeTween.Kill(true);
    const auto half = [&](float end) {
        return Drive(_currentShakeOffset, end, duration / 2).SetEase(_ease, _overshoot, _period);
    };
    // With intensity 0.5 and a base of 8 the size goes to 7.5 in the first half of the duration
    // and back to 8 in the second.
    _shakeTween = engine::Sequence().Append(half(-intensity)).Append(half(0)).SetLife(*this);
}

// A background that moves by itself is restless enough.
bool Sizer::Reacts() const {
    return !(_themeManager && _themeManager->IsDynamicBackgroundTheme() &&
             Singleton::FeatureConfig().SwitchBackgroundAnim.IsEnabled());
}

void Sizer::OnMoodChange(const Message& message) {
    // A change to mood 0 causes no shake.
    if (Reacts() && Singleton::FeatureConfig().CameraShake.Config().MoodChangeEnabled && message.data.Or(0) != 0)
        StartShaking();
}

void Sizer::OnAllLaneStrongHit(const Message&) {
    const auto& feature = Singleton::FeatureConfig().AllLaneStrongConfig;
    if (!Reacts() || !feature.IsEnabled() || !feature.Config().CameraShakeEnabled) return;
    // Strength and length come from this feature's own settings, though the listener exists only
    // if the shared shake flag was on.
    StartShakingWithCustomParams(feature.Config().CameraShakeIntensity, feature.Config().CameraShakeDuration);
}

void Sizer::OnStreakMilestone() {
    if (Reacts() && Singleton::FeatureConfig().CameraShake.Config().StreakEnabled) StartShaking();
}

void Sizer::OnStartZoom(const StartCameraZoomSignal& signal) {
    if (!_camera) return;
    ++_zoomCounter;
    _zoomTween.Kill();
    // Set by the first start alone and kept through nested ones, so the last stop returns to the
    // size from before all of them.
    if (!_originalOrthographicSize) {
        _currentBaseSize = _camera->orthographicSize;  // which another effect may have punched in
        const auto* field = _camera->Owner().Get<FieldCamera>();
        _originalOrthographicSize = field ? field->RestSize() : _currentBaseSize;
    }
    _zoomTween = Drive(_currentBaseSize, signal.ZoomInPercentage * *_originalOrthographicSize, signal.Duration)
                     .SetEase(engine::Ease::OutQuad);
}

void Sizer::OnStopZoom(const StopCameraZoomSignal& signal) {
    if (!_camera || !_originalOrthographicSize || --_zoomCounter > 0) return;
    // A further stop during the zoom-out takes the count to -1; back at 0, the next start counts
    // to 1 again.
    _zoomCounter = 0;
    _zoomTween.Kill();
    _zoomTween = Drive(_currentBaseSize, *_originalOrthographicSize, signal.Duration)
                     .SetEase(engine::Ease::InQuad)
                     .OnComplete({this, &Sizer::EndZoom});
}

void Sizer::EndZoom() {
    if (_camera && _originalOrthographicSize) _camera->orthographicSize = *_originalOrthographicSize;
    _originalOrthographicSize.reset();
    _zoomCounter = 0;
}

void CameraTransformShaker::OnEnabled() {
    if (!TakeShakeConfig(_intensity, _duration)) return;
    Listen(MessageBusType::EndTileLongOverlay, {this, &CameraTransformShaker::OnEndTileLongOverlay});
}

void CameraTransformShaker::OnEndTileLongOverlay(const Message& message) {
    const auto& feature = Singleton::FeatureConfig().NewUIXLongNote;
    if (!feature.IsEnabled() || !feature.Config().CameraShakeEnabled) return;
    // The message scales the strength: 0.4 with a value of 0.5 shakes at 0.2.
    StartShakingWithCustomParams(feature.Config().CameraShakeIntensity * message.data.Or(1.0f),
                                 feature.Config().CameraShakeDuration);
}

void CameraTransformShaker::StartShakingWithCustomParams(float intensity, float duration) {
    // The running shake ends first, or two routines would set the same position. The new one sets
    // out from wherever the object is, so there is no jump.
    shaking_.End();
    shaking_ = Start(Shake(intensity, duration));
}

float CameraTransformShaker::GetDampingFactor(float progress) const {
    // Falls from 1 at the start to 0 at the end. The exponent runs from 2 at strength 0 to 0.25 at
    // strength 1: halfway through, the result is about 0.42 for the first and 0.004 for the
    // second.
    const float left = 1 - std::pow(Clamp01(progress), 2 - 1.75f * Clamp01(_dampingStrength));
    return left * left * left;
}

engine::Routine CameraTransformShaker::Shake(float intensity, float duration) {
    engine::Random& chance = EffectChance();
    float progress = 0, angle = chance.Float(-kPi, kPi);
    while (true) {
        const float damping = GetDampingFactor(progress);
        // Each leg heads for about the opposite side. With an influence of 1, a draw of 0.75 adds
        // another eighth of a turn.
        angle += kPi + _noiseAngleInfluence * (chance.Float() - 0.5f) * kPi;
        const Vec3 from = Owner().LocalPosition();
        const Vec3 to = _originalPosition + Vec3(std::cos(angle), std::sin(angle), 0) * intensity * damping;
        const float length = glm::distance(from, to), speed = engine::Mix(kEndSpeed, kStartSpeed, damping);
        // The way out of the loop, and a guard for the division by length. Once progress reaches 1
        // damping is 0, so the next leg leads to the resting place and the one after it has no
        // length.
        if (length <= 0) co_return;
        for (float part = 0; part < 1;) {
            const float delta = engine::TheClock().delta;
            // A duration of 0 still gives one leg out and one back. Damping is read once per leg,
            // so a shake can outlast its duration.
            progress = duration > 0 ? progress + delta / duration : 1;
            // A leg 0.4 long at speed 8 takes 0.05 s.
            part += delta / length * speed;
            Owner().SetLocalPosition(part < 1 ? engine::Mix(from, to, part) : to);
            co_await engine::NextFrame();
        }
    }
}

void Puncher::OnEnabled() {
    _camera = engine::Camera::Main();
    // Without a main camera nothing is listened to, so OnZoom and OnShake can use _camera
    // unchecked.
    if (!_camera) return;
    const auto* field = _camera->Owner().Get<FieldCamera>();
    _originalOrthographicSize = field ? field->RestSize() : _camera->orthographicSize;
    Listen<SpamNoteCameraZoomSignal>(_signalBus, {this, &Puncher::OnZoom});
    Listen<SpamNoteCameraShakeSignal>(_signalBus, {this, &Puncher::OnShake});
}

// The tile may go back to its pool before the camera has relaxed.
void Puncher::OnDisabled() {
    Listener::OnDisabled();
    if (!_camera) return;
    // Restores the size only if this effect still holds it down, and clears the flag in the same
    // step.
    if (std::exchange(_isZoomedIn, false)) _camera->orthographicSize = _originalOrthographicSize;
    if (isLeaning_) Rest();
}

void Puncher::OnZoom(const SpamNoteCameraZoomSignal& signal) {
    if (!_spamNoteBehaviourScript || !_spamNoteBehaviourScript->IsInTapPhase()) return;
    // Set from the original size, not the current one, so quick taps do not add up: 10 with an
    // amount of 0.5 gives 9.5 each time.
    _camera->orthographicSize = _originalOrthographicSize - _orthographicZoomAmount;
    // Two flags, because the size recovers by itself in OnLateFrame while the lean lasts until
    // Rest.
    _isZoomedIn = isLeaning_ = true;

    engine::Entity& camera = _camera->Owner();
    const Vec3 tap = camera.ToLocal(signal.TapWorldPosition);
    const float lineY = GamePlayCore::Instance().syncLine->LocalPosition().y;  // beside the camera at rest
    const Vec3 lean = Vec3(tap.x, tap.y + lineY, 0) * _cameraFollowMovementFraction;
    _cameraFollowTween.Kill();
    _cameraFollowTween =
        engine::MoveLocalTo(camera, lean, _zoomTransitionDuration).SetEase(_cameraFollowEase).SetLife(*this);
}

void Puncher::OnLateFrame() {
    if (!_isZoomedIn || !_camera) return;
    float& size = _camera->orthographicSize;
    // Stops exactly at the original: from 9.5 to 10 at a decay speed of 2 takes 0.25 s. The flag
    // then drops and the size is no longer written here.
    size = std::min(size + _zoomDecaySpeed * engine::TheClock().delta, _originalOrthographicSize);
    _isZoomedIn = size < _originalOrthographicSize;
}

void Puncher::OnShake(const SpamNoteCameraShakeSignal&) {
    engine::Entity& camera = _camera->Owner();
    isLeaning_ = true;
    // The lean and an earlier shake move the same position, so both must stop before the new
    // sequence starts.
    _cameraFollowTween.Kill();
    shake_.Kill();
    // Shaking and returning each take _shakeDuration, so the whole lasts twice that.
    shake_ = engine::Sequence()
                 .Append(engine::ShakePosition(camera, _shakeDuration, _directionalShakeStrength))
                 .Append(engine::MoveLocalTo(camera, Vec3(0), _shakeDuration))
                 .SetEase(_shakeEase)
                 .SetLife(*this)
                 .OnComplete({this, &Puncher::Rest});
}

void Puncher::Rest() {
    isLeaning_ = false;
    shake_.Kill();
    engine::Entity& camera = _camera->Owner();
    // Tweens on the camera go before the reset; one still running would move it off its place
    // again.
    engine::TheTweens().Kill(camera);
    camera.SetLocalRotation({1, 0, 0, 0});
    camera.SetLocalPosition(Vec3(0));
}

}  // namespace game

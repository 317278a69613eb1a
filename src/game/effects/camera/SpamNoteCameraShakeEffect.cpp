/*
 * Zooms and leans the main camera towards taps on a spam tile, then shakes it back to rest. Each
 * zoom signal snaps the size in and starts the lean, OnLateFrame eases the size out again, and a
 * shake signal ends in Rest. Two flags record what is displaced, so that disabling the effect
 * restores just that.
 */
#include "game/effects/camera/SpamNoteCameraShakeEffect.h"

#include <numbers>

#include "engine/draw/Camera.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/gameplay/engine/FieldCamera.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/signals/Listener.h"
#include "game/tiles/TileSignals.h"
#include "game/tiles/special/TileSpam.h"

namespace game {
namespace {

using engine::Vec3;

}  // namespace

void SpamNoteCameraShakeEffect::OnEnabled() {
    _camera = engine::Camera::Main();
    if (!_camera) return;
    const auto* field = _camera->Owner().Get<FieldCamera>();
    // The field's rest size is preferred, since the camera's current size may belong to a zoom in
    // progress.
    _originalOrthographicSize = field ? field->RestSize() : _camera->orthographicSize;
    Listen<SpamNoteCameraZoomSignal>(_signalBus, {this, &SpamNoteCameraShakeEffect::OnZoom});
    Listen<SpamNoteCameraShakeSignal>(_signalBus, {this, &SpamNoteCameraShakeEffect::OnShake});
}

// The tile may go back to its pool before the camera has relaxed.
void SpamNoteCameraShakeEffect::OnDisabled() {
    Listener::OnDisabled();
    if (!_camera) return;
    // Clears the flag as it reads it, so the size is written back only if it was still zoomed.
    if (std::exchange(_isZoomedIn, false)) _camera->orthographicSize = _originalOrthographicSize;
    if (isLeaning_) Rest();
}

void SpamNoteCameraShakeEffect::OnZoom(const SpamNoteCameraZoomSignal& signal) {
    if (!_spamNoteBehaviourScript || !_spamNoteBehaviourScript->IsInTapPhase()) return;
    // Counted from the resting size, so quick taps do not add up: 10 with an amount of 2 gives 8
    // each time.
    _camera->orthographicSize = _originalOrthographicSize - _orthographicZoomAmount;
    _isZoomedIn = isLeaning_ = true;

    engine::Entity& camera = _camera->Owner();
    const Vec3 tap = camera.ToLocal(signal.TapWorldPosition);
    const float lineY = GamePlayCore::Instance().syncLine->LocalPosition().y;  // beside the camera at rest
    // With a fraction of 0.5, a tap 2 units to the right moves the camera 1 unit right.
    const Vec3 lean = Vec3(tap.x, tap.y + lineY, 0) * _cameraFollowMovementFraction;
    _cameraFollowTween.Kill();
    _cameraFollowTween =
        engine::MoveLocalTo(camera, lean, _zoomTransitionDuration).SetEase(_cameraFollowEase).SetLife(*this);
}

void SpamNoteCameraShakeEffect::OnLateFrame() {
    if (!_isZoomedIn || !_camera) return;
    float& size = _camera->orthographicSize;
    // Capped at the resting size; at speed 1, a zoom of 2 takes two seconds to undo.
    size = std::min(size + _zoomDecaySpeed * engine::TheClock().delta, _originalOrthographicSize);
    _isZoomedIn = size < _originalOrthographicSize;
}

void SpamNoteCameraShakeEffect::OnShake(const SpamNoteCameraShakeSignal&) {
    engine::Entity& camera = _camera->Owner();
    // Set here as well, so that disabling in mid-shake still calls Rest, even if no tap came
    // before.
    isLeaning_ = true;
    _cameraFollowTween.Kill();
    shake_.Kill();
    // The shake and the way home each take the full duration, so 0.1 makes 0.2 seconds in all.
    shake_ = engine::Sequence()
                 .Append(engine::ShakePosition(camera, _shakeDuration, _directionalShakeStrength))
                 .Append(engine::MoveLocalTo(camera, Vec3(0), _shakeDuration))
                 .SetEase(_shakeEase)
                 .SetLife(*this)
                 .OnComplete({this, &SpamNoteCameraShakeEffect::Rest});
}

void SpamNoteCameraShakeEffect::Rest() {
    isLeaning_ = false;
    shake_.Kill();
    engine::Entity& camera = _camera->Owner();
    // Tweens on the camera are killed before the pose is reset, or they could move it away again.
    engine::TheTweens().Kill(camera);
    camera.SetLocalRotation({1, 0, 0, 0});
    camera.SetLocalPosition(Vec3(0));
}

}  // namespace game

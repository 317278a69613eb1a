/*
 * Eases the camera's size for zooms and passes shakes to the camera director. A missed note shakes
 * with the tuned values and may add a haptic pulse. Without a rig or a director, the matching
 * effect is skipped.
 */
#include "game/safemode/vellotap/play/CameraZoomEffect.h"

#include "engine/base/Log.h"
#include "engine/motion/TweenValue.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/safemode/vellotap/play/HapticDebugUI.h"

namespace game::vellotap {

void CameraZoomEffect::ZoomTo(float size) {
    if (!_vcam) return;
    // The old zoom must stop first, or both would write the size. The new one starts from the size
    // reached so far, so turning back midway does not jump.
    zoomTween.Kill();
    zoomTween = engine::TweenOf<float>(
                    *_vcam, [this] { return _vcam->size; }, [this](const float& now) { _vcam->size = now; }, size,
                    _zoomDuration)
                    .SetEase(engine::Ease::OutSine);
}

void CameraZoomEffect::ShakeCamera(float velocity) {
    if (_impulseSource) _impulseSource->Shake({0, velocity * unitsPerVelocity, 0}, shakeSeconds);
}
// A shake has no frequency of its own: a slower one goes farther.
void CameraZoomEffect::ShakeCameraCustom(float velocity, float duration, float frequency) {
    if (!_impulseSource) return;
    const float units = velocity * unitsPerVelocity / std::max(frequency, 0.1f);
    _impulseSource->Shake({0, units, 0}, duration);
}

void CameraZoomEffect::MissNoteFeedback() {
    const FeedbackTuning& tuning = FeedbackTuning::Instance();
    ShakeCameraCustom(tuning.strengthShakeCameraMissingNote, tuning.durationShakeCameraMissingNote,
                      tuning.frequencyShakeCameraMissingNote);
    // The shake has already begun, so None silences only the haptic.
    if (tuning.CurrentHapticTypeMiss == HapticTypeConfig::None) return;
    engine::LogWarning("Haptic type missing : " + engine::KeyToText(tuning.CurrentHapticTypeMiss));
    HapticFeedbackController::Instance().Haptic(tuning.CurrentHapticTypeMiss);
}

}  // namespace game::vellotap

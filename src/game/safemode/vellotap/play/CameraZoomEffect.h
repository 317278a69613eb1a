#pragma once
#include "engine/draw/CameraDirector.h"
#include "engine/draw/CameraRig.h"
#include "engine/motion/Tween.h"

namespace game::vellotap {

// Moves the play's camera: nearer while a cocoon is hammered, and in a shake with every blow and missed note.
class CameraZoomEffect final : public engine::Component {
public:
    float _zoomInSize = 4.3f, _defaultSize = 5.4f, _zoomDuration = 0.5f;
    engine::Ref<engine::CameraRig> _vcam;
    engine::Ref<engine::CameraDirector> _impulseSource;
    float shakeSeconds = 0.15f, unitsPerVelocity = 0.1f;  // of ShakeCamera

    void ShakeCamera(float velocity);
    void ZoomIn() { ZoomTo(_zoomInSize); }
    void ZoomOut() { ZoomTo(_defaultSize); }
    void MissNoteFeedback();
    void ShakeCameraCustom(float velocity, float duration, float frequency);
    DESCRIBED(CameraZoomEffect, _zoomInSize, _defaultSize, _zoomDuration, _vcam, _impulseSource, shakeSeconds,
              unitsPerVelocity)

private:
    void OnFirstFrame() override {
        if (_vcam) _vcam->size = _defaultSize;
    }
    void ZoomTo(float size);
    engine::Tween zoomTween;
};

}  // namespace game::vellotap

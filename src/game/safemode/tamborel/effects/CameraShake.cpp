#include "game/safemode/tamborel/effects/CameraShake.h"

#include "engine/files/Settings.h"
#include "engine/input/Input.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"

namespace game::tamborel {

void CameraShake::OnCreated() { _cameraOrthoSize = _camera->orthographicSize; }

void CameraShake::OnFrame() {  // for testers
    if (engine::TheSettings().Bool("developer.keys") && engine::TheInput().Down(engine::Key::S)) Shake();
}

void CameraShake::Shake() {
    _cameraTween.Kill();
    const float amount = _cameraOrthoSize * _intensity;
    const auto zoom = [&](float by) {
        auto tween = engine::ZoomTo(*_camera, by, static_cast<double>(_duration * _durationScale));
        tween.By();
        tween.SetEase(_ease, _overshoot, _period);
        return tween;
    };
    engine::Sequence punch;
    punch.Append(zoom(-amount)).Append(zoom(amount));
    _cameraTween = punch;
}

}  // namespace game::tamborel

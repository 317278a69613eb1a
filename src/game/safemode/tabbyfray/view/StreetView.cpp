#include "game/safemode/tabbyfray/view/StreetView.h"

#include "engine/draw/Camera.h"
#include "engine/draw/CameraRig.h"

namespace game::tabbyfray {

void StreetView::OnFrame() {
    auto* camera = Owner().Get<engine::Camera>();
    if (!camera) return;
    const float half = width / 2 / camera->Aspect(), middle = half - ground;
    if (engine::CameraRig::AllActive().empty()) {
        camera->orthographicSize = half;
        Owner().SetPosition({Owner().Position().x, middle, Owner().Position().z});
    }
    for (engine::CameraRig* rig : engine::CameraRig::AllActive()) {
        rig->size = half;
        if (rig->follow) rig->offset.y = middle;
        else rig->Owner().SetPosition({rig->Owner().Position().x, middle, rig->Owner().Position().z});
    }
}

}  // namespace game::tabbyfray

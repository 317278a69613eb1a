/*
 * Sets the camera's x from its half width: with a half width of 8, -10.8 + 8 gives -2.8, and 0 is
 * the limit.
 */
#include "game/safemode/merrowin/MerrowinView.h"

#include "engine/draw/Camera.h"

namespace game::merrowin {

void MerrowinView::OnFrame() {
    const auto* camera = Owner().Get<engine::Camera>();
    if (!camera) return;
    const engine::Vec3 here = Owner().Position();
    Owner().SetPosition({std::min(0.0f, left + camera->orthographicSize * camera->Aspect()), here.y, here.z});
}

}  // namespace game::merrowin

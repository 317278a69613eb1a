#include "game/safemode/tabbyfray/view/BackgroundFollowCamera.h"

#include "engine/draw/Camera.h"

namespace game::tabbyfray {

void BackgroundFollowCamera::OnFirstFrame() {
    if (!cameraTransform && engine::Camera::Main()) cameraTransform = engine::Camera::Main()->Owner();
    if (cameraTransform) lastCameraPosition = cameraTransform->Position();
}
void BackgroundFollowCamera::OnLateFrame() {
    if (!cameraTransform) return;
    const engine::Vec3 now = cameraTransform->Position();
    Owner().SetPosition(Owner().Position() + (now - lastCameraPosition) * share);
    lastCameraPosition = now;
}

}  // namespace game::tabbyfray

#include "game/safemode/tabbyfray/view/BackgroundFollowCamera.h"

#include <cmath>

#include "engine/draw/Camera.h"

namespace game::tabbyfray {

void BackgroundFollowCamera::OnFirstFrame() {
    if (!cameraTransform && engine::Camera::Main()) cameraTransform = engine::Camera::Main()->Owner();
    if (!cameraTransform) return;
    lastCameraPosition = cameraTransform->Position();
    behind_ = lastCameraPosition.x - Owner().Position().x;
}
void BackgroundFollowCamera::OnLateFrame() {
    if (!cameraTransform) return;
    const engine::Vec3 now = cameraTransform->Position();
    engine::Vec3 way = (now - lastCameraPosition) * share;
    if (onlySideways) way.y = 0;
    engine::Vec3 at = Owner().Position() + way;
    if (repeats > 0) at.x += repeats * std::floor((now.x - at.x - behind_) / repeats);
    Owner().SetPosition(at);
    lastCameraPosition = now;
}

}  // namespace game::tabbyfray

/*
 * Places its object at a viewport point of the camera plus an offset, keeping its own depth.
 */
#include "game/ui/widgets/TransformAnchor2D.h"

#include "engine/draw/Camera.h"

namespace game {

void TransformAnchor2D::UpdatePosition() {
    // Without a camera of its own it takes the main one; with neither, the object stays put.
    const engine::Camera* camera = _camera ? _camera.Get() : engine::Camera::Main();
    if (!camera) return;
    const engine::Vec2 point = camera->ViewportToWorld({_anchor, 0});
    Owner().SetPosition({point + _offset, Owner().Position().z});
}

}  // namespace game

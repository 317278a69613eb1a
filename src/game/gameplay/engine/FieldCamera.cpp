#include "game/gameplay/engine/FieldCamera.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"

namespace game {

void FieldCamera::OnCreated() {
    Fit();
    engine::TheScreen().changed += {this, &FieldCamera::Fit};
}

void FieldCamera::Fit() {
    engine::Camera& camera = *Owner().Get<engine::Camera>();
    camera.orthographicSize = width / 2 / camera.Aspect();
}

}  // namespace game

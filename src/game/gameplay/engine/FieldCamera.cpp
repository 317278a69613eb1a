#include "game/gameplay/engine/FieldCamera.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"

namespace game {

void FieldCamera::OnCreated() {
    Fit();
    engine::TheScreen().changed += {this, &FieldCamera::Fit};
}

float FieldCamera::RestSize() const {
    return width / 2 / std::min(Owner().Get<engine::Camera>()->Aspect(), kWidestField);
}
void FieldCamera::Fit() { Owner().Get<engine::Camera>()->orthographicSize = RestSize(); }

}  // namespace game

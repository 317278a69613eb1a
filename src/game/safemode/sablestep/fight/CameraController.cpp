#include "game/safemode/sablestep/fight/CameraController.h"

#include "engine/draw/Camera.h"
#include "game/safemode/sablestep/MoveTowards.h"
#include "game/safemode/sablestep/Tagged.h"

namespace game::sablestep {

void CameraController::OnCreated() {
    sablestep = FindTagged("Player");
    lowerEdge_ = Owner().Position().y - Owner().Get<engine::Camera>()->orthographicSize;
}

void CameraController::ZoomOnSablestep() {
    if (!sablestep) return;
    targetPosition = sablestep->Position() - zoomedOffset;
    zooming = true;
}

void CameraController::OnFrame() {
    if (!zooming) return;
    MoveTowards(Owner(), targetPosition, zoomSpeed);
    Owner().Get<engine::Camera>()->orthographicSize = Owner().Position().y - lowerEdge_;
}

}  // namespace game::sablestep

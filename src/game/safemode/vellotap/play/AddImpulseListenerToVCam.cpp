/*
 * On creation, gives an object that has a camera but no camera director a director with a blend of
 * 0, and leaves other objects unchanged.
 */
#include "game/safemode/vellotap/play/AddImpulseListenerToVCam.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CameraDirector.h"
#include "engine/scene/Entity.h"

namespace game::vellotap {

void AddImpulseListenerToVCam::OnCreated() {
    if (Owner().Get<engine::CameraDirector>() || !Owner().Get<engine::Camera>()) return;
    Owner().Add<engine::CameraDirector>().blend = 0;
    engine::Log("✓ added an impulse listener to the virtual camera");
}

}  // namespace game::vellotap

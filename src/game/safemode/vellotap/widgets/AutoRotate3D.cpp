#include "game/safemode/vellotap/widgets/AutoRotate3D.h"

#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"

namespace game::vellotap {

void AutoRotate3D::OnFrame() {
    engine::Vec3 turn(0);
    turn[static_cast<int>(rotateType)] = rotateSpeed * engine::TheClock().delta;
    Owner().SetLocalRotation(Owner().LocalRotation() * engine::FromEuler(turn));
}

}  // namespace game::vellotap

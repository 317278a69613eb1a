#include "game/safemode/tabbyfray/view/CameraImpulse.h"

#include "engine/draw/CameraDirector.h"
#include "engine/scene/World.h"

namespace game::tabbyfray {

void CameraImpulse::GenerateImpulse(engine::Vec3 velocity) const {
    if (auto* director = GetWorld().FindAny<engine::CameraDirector>()) director->Shake(velocity, seconds);
}

}  // namespace game::tabbyfray

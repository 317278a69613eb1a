#include "game/safemode/brawnlark/play/Feedback.h"

#include "game/safemode/kit/play/SafeModePoolSystem.h"

namespace game::brawnlark {

SelfDestroyer& Feedback::Spawn(engine::Vec3 position, engine::Quat rotation) const {
    return safemode::SafeModePoolSystem::Instance()->Spawn(*this, position, rotation);
}
void Feedback::DestroySelf() { safemode::SafeModePoolSystem::Instance()->Return(*this); }

}  // namespace game::brawnlark

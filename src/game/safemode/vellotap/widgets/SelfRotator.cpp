#include "game/safemode/vellotap/widgets/SelfRotator.h"

#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"

namespace game::vellotap {

void SelfRotator::OnFrame() {
    Owner().SetLocalRotation(Owner().LocalRotation() *
                             engine::FromEuler({0, 0, rotationSpeed * engine::TheClock().delta}));
}

}  // namespace game::vellotap

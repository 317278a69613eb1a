#include "game/safemode/vellotap/widgets/AutoRotate.h"

#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"

namespace game::vellotap {

void AutoRotate::OnFrame() {
    Owner().SetLocalRotation(Owner().LocalRotation() *
                             engine::FromEuler({0, 0, -rotateSpeed * engine::TheClock().delta}));
}

}  // namespace game::vellotap

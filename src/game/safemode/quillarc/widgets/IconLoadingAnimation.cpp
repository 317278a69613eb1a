#include "game/safemode/quillarc/widgets/IconLoadingAnimation.h"

#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"

namespace game::quillarc {

void IconLoadingAnimation::OnEnabled() { _nextStepTime = engine::TheClock().time + stepInterval; }
void IconLoadingAnimation::OnFrame() {
    const double now = engine::TheClock().time;
    if (now < _nextStepTime) return;
    _nextStepTime = now + stepInterval;
    Owner().SetLocalAngles(Owner().LocalAngles() + engine::Vec3(0, 0, stepAngle));
}

}  // namespace game::quillarc

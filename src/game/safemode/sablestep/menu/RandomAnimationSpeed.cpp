#include "game/safemode/sablestep/menu/RandomAnimationSpeed.h"

#include "engine/base/math/Random.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/Entity.h"

namespace game::sablestep {

void RandomAnimationSpeed::OnFirstFrame() {
    Owner().Get<engine::Animator>()->speed = engine::TheRandom().Float(0.5f, 1);
}

}  // namespace game::sablestep

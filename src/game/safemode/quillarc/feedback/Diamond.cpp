/*
 * Sends the object along a curve to the counter's place, then refreshes the counter and puts the
 * object to rest.
 */
#include "game/safemode/quillarc/feedback/Diamond.h"

#include "engine/base/math/Random.h"
#include "engine/motion/TweenValue.h"
#include "game/safemode/quillarc/feedback/DiamondTarget.h"
#include "game/safemode/quillarc/feedback/TextDiamond.h"
#include "game/safemode/quillarc/play/PlayPool.h"

namespace game::quillarc {

void Diamond::Fly() {
    engine::Random& random = engine::TheRandom();
    const engine::Vec3 target = DiamondTarget::WorldPosition();
    engine::Vec3 middle = (Owner().Position() + target) * 0.5f;
    // From (0, 0) to (2, 4) the middle is (1, 2); an arcHeight of 2 lifts it to a y between 3 and
    // 4, with x between 0 and 2.
    middle += engine::Vec3(random.Float(-1, 1), random.Float(arcHeight / 2, arcHeight), 0);
    engine::FollowPath(Owner(), {middle, target}, duration)
        .SetEase(engine::Ease::InOutSine)
        .OnComplete({this, &Diamond::Arrive});
}
void Diamond::Arrive() {
    // This only redraws the number; the diamond is added elsewhere, in GlobalService.
    if (TextDiamond* counter = DiamondTarget::Counter()) counter->UpdateDiamond();
    Rest(*this);
}

}  // namespace game::quillarc

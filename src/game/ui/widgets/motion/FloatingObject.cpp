/*
 * Starts an endless tween from the height at the first frame: from y 2 with a distance of 0.5,
 * between 2 and 2.5.
 */
#include "game/ui/widgets/motion/FloatingObject.h"

#include "engine/motion/TweenValue.h"

namespace game {

using engine::LoopKind;

void FloatingObject::OnFirstFrame() {
    _moveTween = engine::MoveLocalYTo(Owner(), Owner().LocalPosition().y + moveDistance, duration)
                     .SetEase(easeType)
                     .SetLoops(-1, LoopKind::Yoyo);
}

}  // namespace game

/*
 * Starts one endless tween that swings the owner between its starting height and the given one,
 * 0.3 seconds each way.
 */
#include "game/safemode/vellotap/lesson/ArrowMoveLoop.h"

#include "engine/motion/TweenValue.h"

namespace game::vellotap {

void ArrowMoveLoop::OnFirstFrame() {
    _tween = engine::MoveLocalYTo(Owner(), height, 0.3)
                 .SetEase(engine::Ease::InOutCubic)
                 .SetLoops(-1, engine::LoopKind::Yoyo);
}

}  // namespace game::vellotap

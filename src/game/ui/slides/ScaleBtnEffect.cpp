#include "game/ui/slides/ScaleBtnEffect.h"

#include "engine/motion/TweenValue.h"

namespace game {

void ScaleBtnEffect::OnFirstFrame() {
    if (!objBtnScale) objBtnScale = Owner();
    currentScale = objBtnScale->LocalScale();
}

void ScaleBtnEffect::Grow(bool grows) const {
    if (objBtnScale)
        engine::ScaleTo(*objBtnScale, currentScale + (grows ? engine::Vec3(0.05f, 0.05f, 0) : engine::Vec3(0)), 0.2);
}

}  // namespace game

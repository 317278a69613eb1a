/*
 * Scales a screen up past its full size and then to its final one.
 */
#include "game/app/motions/SSuGUIScaleAnimation.h"

#include "engine/scene/Entity.h"
#include "engine/ui/RectBox.h"

namespace game {

constexpr float kWidest = 1.15f;

void SSuGUIScaleAnimation::SetScale(float scale) { Owner().SetLocalScale({scale, scale, 1}); }

void SSuGUIScaleAnimation::Reset(AnimType type) {
    Stop();
    engine::RectBox::On(Owner()).SetAnchoredPosition({0, 0});
    // Only SHOW starts from nothing; the other ways start at full size.
    SetScale(type == AnimType::SHOW ? 0.0f : 1.0f);
}

void SSuGUIScaleAnimation::Scale(float from, float widestAt, float to) {
    // With from 0, widestAt 0.6 and to 1, part 0.3 gives 0.575 and part 0.8 gives 1.075.
    RunEvenly([=, this](float part) {
        SetScale(part < widestAt ? glm::mix(from, kWidest, part / widestAt)
                                 : glm::mix(kWidest, to, (part - widestAt) / (1 - widestAt)));
    });
}

}  // namespace game

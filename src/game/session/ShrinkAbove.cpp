#include "game/session/ShrinkAbove.h"

namespace game {

void ShrinkAbove::OnLateFrame() {
    const float room = Owner().LocalPosition().y - sibling->Owner().LocalPosition().y - sibling->Height();
    const engine::Vec3 scale{engine::Vec2(std::clamp(room / engine::RectBox::Need(Owner()).Height(), 0.5f, 1.0f)), 1};
    if (scale != Owner().LocalScale()) Owner().SetLocalScale(scale);
}

}  // namespace game

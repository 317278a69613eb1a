#include "game/session/ShrinkAbove.h"

namespace game {

void ShrinkAbove::OnLateFrame() {
    const float other = Owner().Parent()->ToLocal(sibling->Owner().Position()).y;
    const float room = Owner().LocalPosition().y - other - sibling->Height();
    const float most = std::max(room / engine::RectBox::Need(Owner()).Height(), 0.5f);
    if (Owner().LocalScale().y > most) Owner().SetLocalScale({most, most, 1});  // below that it may be animated
}

}  // namespace game

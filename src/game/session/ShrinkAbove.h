#pragma once
#include "engine/ui/RectBox.h"

namespace game {

// Shrinks a box that hangs from its upper edge, where a short phone would let it reach another below.
class ShrinkAbove : public engine::Component {
public:
    engine::Ref<engine::RectBox> sibling;
    DESCRIBED(ShrinkAbove, sibling)

private:
    void OnLateFrame() override;
};

}  // namespace game

#pragma once
#include "engine/scene/Component.h"

namespace game {

class VisualState;

// One revive of a package: filled while it is unused.
class ReviveHeart : public engine::Component {
public:
    engine::Ref<VisualState> state;  // empty, filled

    bool IsActive() const;
    void SetIsActive(bool isFilled) const;
    DESCRIBED(ReviveHeart, state)
};

}  // namespace game

#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}

namespace game::brawnlark {

// The backdrop: a theatre with three moods, which follow the hype level.
class Background final : public engine::Component {
public:
    engine::Ref<engine::Animator> animator;
    void SetAnimationBool(const std::string& parameter, bool value);
    DESCRIBED(Background, animator)
};

}  // namespace game::brawnlark

#pragma once
#include "engine/scene/Component.h"

namespace game {

// Shows one of its effects with each change of mood, in turns.
class MoodChangeTransition : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> _effects;
    void RunTransitionEffect();
    DESCRIBED(MoodChangeTransition, _effects, RunTransitionEffect)

private:
    std::size_t _effectIndex = 0;
};

}  // namespace game

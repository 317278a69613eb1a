#pragma once
#include "engine/scene/Component.h"

namespace game {

class VisualState;

// Puts a piece of interface into the state named like the player's language, or "DEFAULT".
class UpdateStateForLanguage : public engine::Component {
public:
    engine::Ref<VisualState> state;
    void UpdateState();
    DESCRIBED(UpdateStateForLanguage, state, UpdateState)

private:
    void OnEnabled() override;
};

}  // namespace game

#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/brawnlark/play/PlayerInputType.h"

namespace game::brawnlark {

// Binds the keyboard to the three buttons: left, up or space, and right.
class PlayerInputs final : public engine::Component {
public:
    static const char* ActionOf(PlayerInputType button);  // name of the engine's action behind a button and its keys
    DESCRIBED(PlayerInputs)

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace game::brawnlark

#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/brawnlark/play/PlayerInputType.h"

namespace game::brawnlark {

// The three touch buttons. They raise PlayerInput on press, not on release, and light up while held.
class PlayerInputsGUI final : public Listener {
public:
    std::vector<engine::Ref<engine::Entity>> lights;  // by PlayerInputType

    void CheckInputSpace() { Raise(PlayerInputType::Space); }
    void CheckInputLeftArrow() { Raise(PlayerInputType::LeftArrow); }
    void CheckInputRightArrow() { Raise(PlayerInputType::RightArrow); }
    DESCRIBED(PlayerInputsGUI, lights, CheckInputSpace, CheckInputLeftArrow, CheckInputRightArrow)

private:
    void OnEnabled() override;
    void OnFrame() override;
    static void Raise(PlayerInputType button);
};

}  // namespace game::brawnlark

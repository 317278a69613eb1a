#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

// Gives the button beside it the click sound.
class ButtonSFX final : public engine::Component {
public:
    DESCRIBED(ButtonSFX)

private:
    void OnCreated() override;
    void PlaySound();
};

}  // namespace game::quillarc

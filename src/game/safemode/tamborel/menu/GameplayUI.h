#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace game::tamborel {

// The play's own interface. Its keys touch the drums while it is seen.
class GameplayUI final : public engine::Component {
public:
    engine::Ref<engine::Button> _backButton;
    DESCRIBED(GameplayUI, _backButton)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Leave();
};

}  // namespace game::tamborel

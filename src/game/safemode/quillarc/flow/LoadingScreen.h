#pragma once
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
}

namespace game::quillarc {

// Covers a scene until it is ready.
class LoadingScreen final : public engine::Component {
public:
    DESCRIBED(LoadingScreen)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Hide();
    engine::Ref<engine::CanvasGroup> _canvasGroup;
};

}  // namespace game::quillarc

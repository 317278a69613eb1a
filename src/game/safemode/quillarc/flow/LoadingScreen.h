#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class CanvasGroup;
}

namespace game::quillarc {

// Covers a scene until it is ready.
class LoadingScreen final : public Listener {
public:
    DESCRIBED(LoadingScreen)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void Hide();
    engine::Ref<engine::CanvasGroup> _canvasGroup;
};

}  // namespace game::quillarc

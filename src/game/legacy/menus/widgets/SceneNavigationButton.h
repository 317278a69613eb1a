#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/kit/screens/Scenes.h"

namespace engine {
class Toggle;
}

namespace game {

// A button of the older bar that opens a screen, and draws the eye now and then while it is chosen.
class SceneNavigationButton final : public engine::Component, public engine::IPointerClick {
public:
    Scenes navigateTo = Scenes::Empty;
    engine::Ref<engine::Toggle> toggleMenu;
    float timeShowEffect = 10;  // seconds

    void OnClick();
    DESCRIBED(SceneNavigationButton, navigateTo, toggleMenu, timeShowEffect)

private:
    void OnPointerClick(const engine::PointerEvent&) override { OnClick(); }
    void OnFrame() override;
    double timeStart = 0;
};

}  // namespace game

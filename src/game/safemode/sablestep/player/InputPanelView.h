#pragma once

namespace engine {
class Touchable;
}

namespace game::sablestep {

class PlayerController;

// The touch buttons of a fight. They answer when a finger comes down.
class InputPanelView final : public engine::Component {
public:
    engine::Ref<engine::Touchable> pauseButton, dashLeftButton, dashRightButton, jumpButton, swingButton;
    engine::Ref<PlayerController> playerController;
    DESCRIBED(InputPanelView, pauseButton, dashLeftButton, dashRightButton, jumpButton, swingButton)

private:
    void OnFirstFrame() override;
};

}  // namespace game::sablestep

#pragma once
#include "engine/host/Device.h"
#include "engine/scene/Component.h"

namespace engine {

// Stands on the root of a scene that is seen upright or across: the phone is turned for it, and back when it goes.
class ScreenTurn final : public Component {
public:
    static constexpr int kCreationOrder = -7000;  // before the scene's canvases ask for the screen's size

    Orientation orientation = Orientation::Landscape;
    void Turn();
    static void TurnBack();  // as the open scene is seen, once something else may have turned the phone
    DESCRIBED(ScreenTurn, orientation, Turn)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    Orientation before_ = Orientation::Portrait;
};

}  // namespace engine

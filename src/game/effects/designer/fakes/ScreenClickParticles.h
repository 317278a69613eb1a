#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Shows the object of the quarter of the screen that was pressed.
class ScreenClickParticles : public engine::Component {
public:
    Objects triggerObjects;
    DESCRIBED(ScreenClickParticles, triggerObjects)

private:
    void OnFrame() override;
};

}  // namespace game

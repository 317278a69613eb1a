#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Stretches the sprite on its object over all that the main camera sees.
class BackgroundFitter final : public engine::Component {
public:
    float _scaleX = 1, _offsetX = 0;
    void FitToScreen();
    DESCRIBED(BackgroundFitter, _scaleX, _offsetX, FitToScreen)

private:
    void OnFirstFrame() override { FitToScreen(); }
};

}  // namespace game::vellotap

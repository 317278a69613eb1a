#pragma once
#include "engine/particles/Particles.h"
#include "engine/ui/Canvas.h"

namespace game::vellotap {

// Shows where a finger came down during a play.
class TouchManager final : public engine::Component {
public:
    engine::Ref<engine::Particles> fxTouch;
    engine::Ref<engine::Canvas> canvas;
    DESCRIBED(TouchManager, fxTouch, canvas)

private:
    void OnFrame() override;
};

}  // namespace game::vellotap

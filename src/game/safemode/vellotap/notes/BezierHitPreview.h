#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/vellotap/notes/BezierPathManager.h"

namespace game::vellotap {

// Draws a winding way over the picture, and where a note is hit on it: for those who bend the ways. It stands on the
// parent of winding notes. Unused in the game.
class BezierHitPreview final : public engine::Component {
public:
    engine::Ref<BezierPathManager> bezierPathManager;
    int selectedPathIndex = 0;
    float laneX = -1.38f, hitY = -2;  // where the hoop is
    int steps = 20;
    engine::Color curveColor{1, 235.0f / 255, 4.0f / 255, 1}, hitColor{1, 0, 0, 1};
    float tHit = 0;
    DESCRIBED(BezierHitPreview, bezierPathManager, selectedPathIndex, laneX, hitY, steps, curveColor, hitColor, tHit)

private:
    void OnDeveloperGui() override;
};

}  // namespace game::vellotap

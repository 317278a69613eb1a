#pragma once
#include "game/kit/ui/AspectRatioFitterUtility.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// Gives an aspect fitter the shape of an image's sprite on request, and only for another sprite than last time.
class AspectRatioImageSync : public AspectRatioFitterUtility {
public:
    void UpdateAspectRatio();
    DESCRIBED(AspectRatioImageSync, UpdateAspectRatio)

private:
    void OnFirstFrame() override {}
    engine::Ref<engine::Sprite> _lastSprite;
};

}  // namespace game

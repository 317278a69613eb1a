#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Dims objects while the pointer is down anywhere.
class ChangeColorOnHold : public engine::Component {
public:
    Objects targetObjects;
    float alphaOnHold = 0.5f, alphaDefault = 1, fadeOutDuration = 1;
    DESCRIBED(ChangeColorOnHold, targetObjects, alphaOnHold, alphaDefault, fadeOutDuration)

private:
    void OnFirstFrame() override { targetObjects = WithColor(targetObjects); }
    void OnFrame() override;
    float fadeTimer = 0;
};

}  // namespace game

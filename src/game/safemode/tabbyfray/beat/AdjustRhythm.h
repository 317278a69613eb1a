#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Keeps how far off the beat a press may be. What changes it for the command loop is GameSystemManager.
// Unused in the game.
class AdjustRhythm final : public engine::Component {
public:
    float origin_interval = 0.2f, current_interval = 0.2f;
    void AdjustStateRhythm(float new_interval) { current_interval = new_interval; }
    void recoverStateRhythm() { current_interval = origin_interval; }
    DESCRIBED(AdjustRhythm, origin_interval, current_interval, AdjustStateRhythm, recoverStateRhythm)
};

}  // namespace game::tabbyfray

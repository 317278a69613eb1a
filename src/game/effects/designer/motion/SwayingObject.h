#pragma once
#include "engine/scene/Component.h"

namespace game {

// Floats about its place, out of step with others of its kind.
class SwayingObject : public engine::Component {
public:
    float amplitude = 10, frequency = 1;
    bool floatingX = false, floatingY = true, floatingZ = false;
    float randomOffsetRange = 10;
    DESCRIBED(SwayingObject, amplitude, frequency, floatingX, floatingY, floatingZ, randomOffsetRange)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    engine::Vec3 startPos{0};
    float phaseOffset = 0;
};

}  // namespace game

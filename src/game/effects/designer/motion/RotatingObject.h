#pragma once
#include "engine/scene/Component.h"

namespace game {

// Turns its object about the chosen axes, each copy at a slightly different speed.
class RotatingObject : public engine::Component {
public:
    float speed = 30;  // degrees a second
    bool rotateX = false, rotateY = false, rotateZ = true;
    float randomOffsetRange = 10;
    DESCRIBED(RotatingObject, speed, rotateX, rotateY, rotateZ, randomOffsetRange)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    float phaseOffset = 0;
};

}  // namespace game

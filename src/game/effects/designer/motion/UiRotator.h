#pragma once
#include "engine/scene/Component.h"

namespace game {

// Turns a box of the interface.
class UiRotator : public engine::Component {
public:
    engine::Vec3 Direction{0, 0, 1};
    float Speed = 50;  // quarters of the degrees a second
    DESCRIBED(UiRotator, Direction, Speed)

private:
    void OnFrame() override;
};

}  // namespace game

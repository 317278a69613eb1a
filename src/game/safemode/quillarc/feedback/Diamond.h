#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

// A light on its way from the wall to the counter, in an arc.
class Diamond final : public engine::Component {
public:
    float duration = 1.5f;  // seconds
    float arcHeight = 2;
    void Fly();
    DESCRIBED(Diamond, duration, arcHeight)

private:
    void Arrive();
};

}  // namespace game::quillarc

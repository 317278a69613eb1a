#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

// A diamond that flies in an arc from the wall to the counter.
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

#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

// Marks the object that carries the rows of the wall.
class RoadController final : public engine::Component {
public:
    DESCRIBED(RoadController)
};

}  // namespace game::quillarc

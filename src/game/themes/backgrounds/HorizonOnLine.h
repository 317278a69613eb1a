#pragma once
#include "engine/scene/Component.h"

namespace game {

// Keeps its object on the perfect line. A scaled background keeps its horizon there, as far as it still fills the view.
class HorizonOnLine : public engine::Component {
public:
    float horizon = 0.25f;             // where a background's horizon is: a part of its height, from below
    engine::Ref<engine::Entity> line;  // the line of the older play, once that has taken it out of its background
    DESCRIBED(HorizonOnLine, horizon, line)

private:
    void OnLateFrame() override;
};

}  // namespace game

#pragma once
#include "engine/scene/Component.h"

namespace game {

// Hides its object when its animator leaves a state.
class EndHide : public engine::Component {
public:
    std::string state;
    DESCRIBED(EndHide, state)

private:
    void OnCreated() override;
};

}  // namespace game

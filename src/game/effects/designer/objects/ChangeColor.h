#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Gives objects a colour when it is enabled.
class ChangeColor : public engine::Component {
public:
    Objects targetObjects;
    engine::Color newColor;
    DESCRIBED(ChangeColor, targetObjects, newColor)

private:
    void OnEnabled() override;
};

}  // namespace game

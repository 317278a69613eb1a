#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

class ChangeColor : public engine::Component {
public:
    Objects targetObjects;
    engine::Color newColor;
    DESCRIBED(ChangeColor, targetObjects, newColor)

private:
    void OnEnabled() override;
};

}  // namespace game

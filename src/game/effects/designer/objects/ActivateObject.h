#pragma once
#include "game/effects/designer/objects/ActivateObjects.h"

namespace game {

// An ActivateObjects that takes no taps.
class ActivateObject : public ActivateObjects {
public:
    DESCRIBED(ActivateObject)

private:
    void OnTap() override {}
};

}  // namespace game

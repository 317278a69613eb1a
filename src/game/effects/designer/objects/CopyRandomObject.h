#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

class CopyRandomObject : public engine::Component {
public:
    Objects objectsToClone;
    DESCRIBED(CopyRandomObject, objectsToClone)

private:
    void OnFirstFrame() override;
};

}  // namespace game

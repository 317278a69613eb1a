#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Makes a copy of one of its objects, chosen by chance.
class CopyRandomObject : public engine::Component {
public:
    Objects objectsToClone;
    DESCRIBED(CopyRandomObject, objectsToClone)

private:
    void OnFirstFrame() override;
};

}  // namespace game

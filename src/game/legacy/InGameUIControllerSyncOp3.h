#pragma once
#include "engine/scene/Component.h"

namespace game {

// What the data of a play asks of the interface of the older play scene.
class InGameUIControllerSyncOp3 : public engine::Component {
public:
    virtual void ActiveBonusBoxEvent() = 0;  // draws the tiles that bring a box, between those that bring stars
};

}  // namespace game

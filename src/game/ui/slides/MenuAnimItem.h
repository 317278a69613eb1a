#pragma once
#include "engine/scene/Entity.h"

namespace game {

// A menu bar that slides between the heights of two markers.
class MenuAnimItem : public engine::Component {
public:
    engine::Ref<engine::Entity> animIn, animOut;

    void SetActive(bool active);         // by the markers' places in the world; an inactive bar jumps
    void SetActiveLocal(bool isActive);  // by their places in their parents; a bar that is out sleeps
    DESCRIBED(MenuAnimItem, animIn, animOut, SetActive, SetActiveLocal)
};

}  // namespace game

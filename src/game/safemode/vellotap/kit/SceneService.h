#pragma once
#include "engine/scene/World.h"

namespace game::vellotap {

// A component that may be kept when its scene goes: what all services of this game have in common.
class SceneService : public engine::Component {
public:
    bool isDontDestroy = false;

    bool isRootObject() const { return Owner().Parent() == nullptr; }
    void SetKeepAcrossScenes();
    DESCRIBED(SceneService, isDontDestroy)
};

}  // namespace game::vellotap

#pragma once
#include "engine/scene/Component.h"

namespace game {

// Marks the object that holds the scene stack, for those who take it away.
class SSAutoSceneManager final : public engine::Component {
    DESCRIBED(SSAutoSceneManager)
};

}  // namespace game

#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// Moves its box down on screens that are twice as high as wide, or more. Unused in the game.
class SafeAreaAdapter final : public engine::Component {
    DESCRIBED(SafeAreaAdapter)

private:
    void OnCreated() override;
};

}  // namespace game::safemode

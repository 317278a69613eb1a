#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// Presses the button on its object when the player presses the back key: on the way back of a small game's screen.
class BackKeyButton final : public engine::Component {
public:
    DESCRIBED(BackKeyButton)

private:
    void OnFrame() override;
};

}  // namespace game::safemode

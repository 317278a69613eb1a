#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// Switches the button beside it off while no song plays: a pause before the first sound would not hold the game.
class UsableWhilePlaying final : public engine::Component {
public:
    DESCRIBED(UsableWhilePlaying)

private:
    void OnEnabled() override { OnFrame(); }  // the back key may come in its first frame
    void OnFrame() override;
};

}  // namespace game::safemode

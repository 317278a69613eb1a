#pragma once
#include "engine/scene/Component.h"

namespace game {

// Tells the player how to go on while an interruption holds the play.
class PauseHint : public engine::Component {
public:
    engine::Ref<engine::Entity> hint;
    DESCRIBED(PauseHint, hint)

private:
    void OnFrame() override;
};

}  // namespace game

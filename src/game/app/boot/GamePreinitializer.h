#pragma once
#include "engine/scene/Component.h"

namespace game {

// Puts the built-in settings and configuration in force, and goes.
class GamePreinitializer : public engine::Component {
public:
    DESCRIBED(GamePreinitializer)

private:
    void OnFirstFrame() override;
};

}  // namespace game

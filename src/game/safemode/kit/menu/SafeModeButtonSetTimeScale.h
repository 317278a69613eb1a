#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// Lets the button beside it set how fast the game's time runs.
class SafeModeButtonSetTimeScale final : public engine::Component {
public:
    float timeScale = 1;
    void SetTimeScale() const;
    DESCRIBED(SafeModeButtonSetTimeScale, timeScale, SetTimeScale)

private:
    void OnCreated() override;
};

}  // namespace game::safemode

#pragma once
#include "engine/scene/Component.h"

namespace game {

class GamePlayCore;

// D, F, J and K tap the four lanes on the perfect line.
class LaneKeys : public engine::Component {
public:
    DESCRIBED(LaneKeys)

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace game

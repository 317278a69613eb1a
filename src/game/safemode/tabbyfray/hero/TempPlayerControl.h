#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// For those who make levels: the key J calls the rain at once. Unused in the game.
class TempPlayerControl final : public engine::Component {
public:
    engine::Ref<engine::Entity> rainObj;
    DESCRIBED(TempPlayerControl, rainObj)

private:
    void OnFrame() override;
    void StopRain();
};

}  // namespace game::tabbyfray

#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// The end of the whole game: the hero stops, and only leaving is left. Unused in the game.
class GameEndTrigger final : public engine::Component {
public:
    DESCRIBED(GameEndTrigger)

private:
    void OnContactEnter(const engine::Contact& contact) override;
};

}  // namespace game::tabbyfray

#pragma once
#include "engine/scene/Component.h"
#include "engine/space/Space.h"

namespace game::tabbyfray {

// Takes a point from whoever of the chosen layers stays in it, with every step of time that nothing protects them.
// Unused in the game.
class AttackMonsterType final : public engine::Component {
public:
    engine::LayerMask validMonsterLayer = 0;
    DESCRIBED(AttackMonsterType, validMonsterLayer)

private:
    void OnContactStay(const engine::Contact& contact) override;
};

}  // namespace game::tabbyfray

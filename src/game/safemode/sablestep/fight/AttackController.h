#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class SpriteRenderer;
}

namespace game::sablestep {

class CombatController;

// One flying attack. It moves down its lane, or back up after a counter, and reports to the score how it ended.
class AttackController final : public engine::Component {
public:
    bool red = false;  // a swing sends it back
    int attackDamage = 2;
    engine::Ref<engine::Entity> light;  // the soft light around it

    engine::Ref<CombatController> combatController;
    engine::Vec3 targetPosition{0};
    float speedMultiplier = 1;
    int attackLane = 0;
    bool attacking = false;  // it moves; a pause stops it
    bool laser = false, jumped = false, countered = false, hit = false;

    void Tint(const engine::Color& color) const;
    void Report();  // tells the score how it ended, once
    DESCRIBED(AttackController, red, attackDamage, light)

private:
    void OnFirstFrame() override { Start(Appear()); }
    void OnFrame() override;
    void OnContactEnter(const engine::Contact& contact) override;
    engine::Routine Appear();
    void PhantomHide() const;
    void PhantomAppear() const;
    void Arrive();
    bool isReported_ = false;
};

}  // namespace game::sablestep

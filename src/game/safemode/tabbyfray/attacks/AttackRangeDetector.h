#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

class Character;

// The reach of the hero of chapter 2. It knows who is in it, by the side that strikes them, the earliest first.
class AttackRangeDetector final : public engine::Component {
public:
    engine::Ref<engine::Entity> mgr;  // the one with the run
    float AtkRange() const;
    engine::Vec3 AtkBox() const { return {AtkRange(), 1, 1}; }
    void ApplyAtk(bool isLeft);  // a boss in reach, and the first foe of that side
    DESCRIBED(AttackRangeDetector, mgr)

private:
    using Foes = std::vector<engine::Ref<Character>>;
    void OnCreated() override;
    void OnContactEnter(const engine::Contact& contact) override;
    void OnContactExit(const engine::Contact& contact) override;
    Foes* ListOf(int layer);
    Foes _leftEnemys, _rightEnemys;
    engine::Ref<Character> _bossEnemy;
};

}  // namespace game::tabbyfray

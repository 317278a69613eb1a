#pragma once

namespace game::tabbyfray {

class Enemy;

// How an enemy behaves.
class BaseState {
public:
    virtual ~BaseState() = default;
    virtual void OnEnter(Enemy& enemy) = 0;
    virtual void LogicUpdate() {}
    virtual void PhysicUpdate() {}
    virtual void OnExit() {}

protected:
    Enemy* currentEnemy = nullptr;  // the enemy that owns this state
};

}  // namespace game::tabbyfray

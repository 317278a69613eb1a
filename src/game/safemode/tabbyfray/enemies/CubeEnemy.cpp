#include "game/safemode/tabbyfray/enemies/CubeEnemy.h"

#include "game/safemode/tabbyfray/hero/PhysicsCheck.h"

namespace game::tabbyfray {
namespace {

class CubePatrolState final : public BaseState {
public:
    void OnEnter(Enemy& enemy) override { currentEnemy = &enemy; }
    void LogicUpdate() override {
        const PhysicsCheck* sensor = currentEnemy->Sensor();
        const float face = currentEnemy->faceDirX;
        const bool isStopped = sensor && (!sensor->isGround || (sensor->touchLeftWall && face < 0) ||
                                          (sensor->touchRightWall && face > 0));
        if (isStopped) currentEnemy->wait = true;
        if (currentEnemy->Anim()) currentEnemy->Anim()->SetBool("walk", !isStopped);
    }
    void PhysicUpdate() override {
        if (!currentEnemy->isHurt && !currentEnemy->isDead && !currentEnemy->wait) currentEnemy->Move();
    }
    void OnExit() override {
        if (currentEnemy && currentEnemy->Anim()) currentEnemy->Anim()->SetBool("walk", false);
    }
};

}  // namespace

void CubeEnemy::OnCreated() {
    Enemy::OnCreated();
    currentState = std::make_unique<CubePatrolState>();
    waitTimeCounter = waitTime;
    partolTimeCounter = partolTime;
}
void CubeEnemy::OnFrame() {
    Enemy::OnFrame();
    const float delta = engine::TheClock().delta;
    if (wait) {
        if ((waitTimeCounter -= delta) > 0) return;
        wait = false;
        waitTimeCounter = waitTime;
        partolTimeCounter = waitTime + partolTime;
    } else {
        if ((partolTimeCounter -= delta) > 0) return;
        partolTimeCounter = partolTime;
    }
    TurnAround();
}

}  // namespace game::tabbyfray

#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"
#include "game/safemode/tabbyfray/enemies/Enemy.h"
#include "game/safemode/tabbyfray/view/CameraImpulse.h"

namespace game::tabbyfray {

class BossAtkWarning;

// The boss of level 1-3. With each bar he does the next of 17 steps: he comes at the hero three times, flies up and
// drops on him, comes three times more, and at last charges from the right, where barrels can stop him.
class SpinpawBossEnemy final : public Enemy {
public:
    engine::Ref<engine::Entity> createObj, obstacleObj, bottomWarningObj, rightWarningObj;
    bool bossCanMove = true;
    void OnGetDamage(engine::Ref<engine::Entity> from) override;
    void OnDie() override;
    void OnLevelEndAnimTrigger();  // called at the end of his last clip
    DESCRIBED(SpinpawBossEnemy, createObj, obstacleObj, bottomWarningObj, rightWarningObj, bossCanMove,
              OnLevelEndAnimTrigger)

private:
    using Action = std::function<void()>;
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    void OnContactEnter(const engine::Contact& contact) override;
    void OnRhythmEnd(E_RhythmToAction action);
    void OnLevelEnd();
    void MoveWithAnim(engine::Vec3 target, double duration, const Action& arrived, bool isPlaySound);
    void DoStep(int step);
    void Attack();
    void FlyUp();
    void Drop();
    void GoToTheRight();
    void ComeBack();
    void Land();
    void HitHero();
    void HitObstacle(engine::Entity& obstacle);
    engine::Vec3 GoBackPos() const;
    BossAtkWarning* Warn(const engine::Ref<engine::Entity>& original, int type) const;

    engine::Vec3 _playerOffset{-10, 0, 0};
    int _curStep = 0;
    float _yPos = 0;
    engine::Tween _tweenerCore;
    engine::Ref<engine::Entity> _createdMonster, _createdObstacle;
    engine::Ref<BossAtkWarning> _bottomWarning, _rightWarning;
};

}  // namespace game::tabbyfray

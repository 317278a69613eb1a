#pragma once
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/enemies/Enemy.h"

namespace game::tabbyfray {

class RhythmCreateMgr;

// The bandmaster of chapter 2. He calls his band, and at times he charges himself: whoever strikes him then, with
// either key, sends him back.
class GruffpawBossEnemy final : public Enemy {
public:
    engine::Ease moveWay = engine::Ease::InOutSine;
    float moveForwardTime = 1.5f, moveBackTime = 1.5f;
    float AtkedStopTime = 1.5f;  // seconds that he stands still after a strike
    float tipActiveTime = 1;     // between the warning and the charge

    void Init(RhythmCreateMgr& mgr) { _rhythmCreateMgr = mgr; }
    void MoveLeftAtk(bool isEnd);  // true for the last charge, after which he is gone
    void ShowAndTriTip(bool isShow);
    void ChangeIdle(int i);
    void PlaySummon() { SetTrigger("summon"); }
    void OnGetDamage(engine::Ref<engine::Entity> from) override;
    DESCRIBED(GruffpawBossEnemy, moveWay, moveForwardTime, moveBackTime, AtkedStopTime, tipActiveTime)

private:
    void OnFirstFrame() override;
    void OnDisabled() override;
    void OnContactEnter(const engine::Contact& contact) override;
    void Charge(engine::Vec3 target);
    void GoHome();  // after a strike
    void Leave(double seconds);
    void Return(double seconds, const std::function<void()>& arrived = {});
    engine::Vec3 _oldPos{0};
    engine::Tween _tweenerCore, next_;
    bool _hasGetDmg = false, _isEnd = false, _tipShow = false;
    engine::Ref<engine::Entity> _atkTip;
    engine::Ref<RhythmCreateMgr> _rhythmCreateMgr;
};

}  // namespace game::tabbyfray

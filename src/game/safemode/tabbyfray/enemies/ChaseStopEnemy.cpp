#include "game/safemode/tabbyfray/enemies/ChaseStopEnemy.h"

#include "engine/motion/TweenValue.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/levels/GameObjHelper.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/view/CameraShakeMgr.h"

namespace game::tabbyfray {
namespace {

using enum E_EventType;
using engine::Vec3;

class ChaseStopState final : public BaseState {
public:
    explicit ChaseStopState(ChaseStopEnemy& enemy) : enemy_(enemy) {}
    void OnEnter(Enemy& enemy) override {
        currentEnemy = &enemy;
        EventCenter::Instance().AddEventListener(E_Player_Move_Start, {this, &ChaseStopState::Follow});
    }
    void OnExit() override {
        EventCenter::Instance().RemoveEventListener(E_Player_Move_Start, {this, &ChaseStopState::Follow});
        move_.Kill();
        if (enemy_.Anim()) enemy_.Anim()->SetBool("isPlay", false);
    }

private:
    void Follow() {
        constexpr float kAhead = 2;
        constexpr double kSeconds = 1.5;
        if (enemy_.Anim()) enemy_.Anim()->SetBool("isPlay", true);
        MusicMgr::Instance().PlaySound("spin_cry");
        const Vec3 offset(kAhead, GameObjHelper::GetHalfYCollder(&enemy_.Owner()), 0);
        move_.Kill();
        move_ = engine::MoveTo(enemy_.Owner(), PlayerMgr::Instance().PlayerPos() + offset, kSeconds)
                    .SetEase(engine::Ease::Linear)
                    .OnComplete([this] {
                        CameraShakeMgr::Instance().CameraShake(enemy_.Impulse());
                        if (enemy_.Anim()) enemy_.Anim()->SetBool("isPlay", false);
                    });
    }
    ChaseStopEnemy& enemy_;
    engine::Tween move_;
};

}  // namespace

void ChaseStopEnemy::OnCreated() {
    Enemy::OnCreated();
    currentState = std::make_unique<ChaseStopState>(*this);
    currentState->OnEnter(*this);
}
void ChaseStopEnemy::OnEnabled() {
    EventCenter::Instance().AddEventListener(E_Level_End, {this, &ChaseStopEnemy::OnLevelEnd});
}
void ChaseStopEnemy::OnDisabled() {
    EventCenter::Instance().RemoveEventListener(E_Level_End, {this, &ChaseStopEnemy::OnLevelEnd});
}
void ChaseStopEnemy::OnFirstFrame() {
    constexpr float kFall = 20;
    const float half = GameObjHelper::GetHalfYCollder(&Owner());
    const Vec3 goal = PlayerMgr::Instance().PlayerPos() + playerOffset + Vec3(0, half, 0);
    Owner().SetPosition(goal + Vec3(0, kFall, 0));
    engine::MoveTo(Owner(), goal, 1)
        .SetEase(engine::Ease::Linear)
        .OnComplete({*this, [this] { CameraShakeMgr::Instance().CameraShake(Impulse(), {0, -0.5f, 0}); }});
}
void ChaseStopEnemy::OnLevelEnd() {
    if (const auto last = std::exchange(currentState, nullptr)) last->OnExit();
}

}  // namespace game::tabbyfray

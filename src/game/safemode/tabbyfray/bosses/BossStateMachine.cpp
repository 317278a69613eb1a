#include "game/safemode/tabbyfray/bosses/BossStateMachine.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "game/safemode/tabbyfray/attacks/ArrowProjectile.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/Show.h"
#include "game/safemode/tabbyfray/levels/GameSystemManager.h"
#include "game/safemode/tabbyfray/scenery/BeatScales.h"

namespace game::tabbyfray {

using enum E_EventType;

static constexpr int kVolley = 3;
static constexpr double kSpearDelay = 3.7, kPlateDelay = 3.9;

void BossStateMachine::OnEnabled() {
    EventCenter::Instance().AddEventListener<E_RhythmToAction>(E_Rhythm_Trigger,
                                                               {this, &BossStateMachine::OnRhythmCallBack});
    if (!std::exchange(isAdd, true)) JoinTheBeat(Owner());
}
void BossStateMachine::OnDisabled() {
    EventCenter::Instance().RemoveEventListener<E_RhythmToAction>(E_Rhythm_Trigger,
                                                                  {this, &BossStateMachine::OnRhythmCallBack});
}
void BossStateMachine::OnFirstFrame() {
    if (!spearPrefab) engine::LogError("请设置矛的预制体!");
    if (!throwPoint) throwPoint = Owner();
    previousState = stateBeforePrevious = currentState;
    consecutiveCount = 1;
    UpdateTotalWeight();
}

// ---------------------------------------------------------------- the choice
void BossStateMachine::OnRhythmCallBack(E_RhythmToAction) {
    if (!activeMechine) return;
    SwitchToNextState();
    EnterCurrentState();
}
BossState BossStateMachine::GetRandomWeightedState() const {
    const int drawn = engine::TheRandom().Int(0, totalWeight);
    if (drawn < throwWeight) return BossState::ThrowSpear;
    return drawn < throwWeight + fireWeight ? BossState::FireBreath : BossState::Idle;
}
void BossStateMachine::SwitchToNextState() {
    BossState next = GetRandomWeightedState();
    if (currentState == previousState && currentState == stateBeforePrevious) {
        while (next == currentState) next = GetRandomWeightedState();
    }
    consecutiveCount = next == currentState ? consecutiveCount + 1 : 1;
    stateBeforePrevious = previousState;
    previousState = currentState;
    currentState = next;
    static constexpr std::array kNames{"ThrowSpear", "FireBreath", "Idle", "Hit"};
    engine::Log(engine::Format("新状态: {0} (连续{1}次)", kNames[static_cast<std::size_t>(next)], consecutiveCount));
}

void BossStateMachine::ChangeState(BossState state) {
    if (state == BossState::Idle) {
        engine::Log("进入静止状态");
        PlayIdle();
    } else if (state == BossState::FireBreath) {
        engine::Log("进入飞碟状态");
        PlayPlate();
        if (!enterKill) Show(warningLeft, true);
        attack_ = engine::After(kPlateDelay, {this, &BossStateMachine::startFire}).SetLife(*this);
    } else if (state == BossState::ThrowSpear) {
        engine::Log("进入投矛状态");
        PlayThrow();
        if (!enterKill) Show(warningUp, true);
        attack_ = engine::After(kSpearDelay, {this, &BossStateMachine::startThrow}).SetLife(*this);
    }
}
void BossStateMachine::Play(const char* state) {
    if (auto* _animator = Owner().Get<engine::Animator>()) _animator->PlayFrom(state, 0);
}

// ---------------------------------------------------------------- what he throws
void BossStateMachine::CallOff() {
    attack_.Kill();
    Show(warningUp, false);
    Show(warningLeft, false);
}
bool BossStateMachine::IsWarning() const {
    const auto shows = [](const engine::Ref<engine::Entity>& sign) { return sign && sign->OwnActive(); };
    return shows(warningUp) || shows(warningLeft);
}
void BossStateMachine::startThrow() {
    Show(warningUp, false);
    Start(ThrowSpears());
}
engine::Routine BossStateMachine::ThrowSpears() {
    for (int i = 0; i < kVolley; ++i) {
        const GameSystemManager* system = GameSystemManager::instance();
        const engine::Ref<engine::Entity> playerTarget = system ? system->player : nullptr;
        if (!playerTarget) engine::LogWarning("没有找到玩家目标!");
        else if (spearPrefab) {
            engine::Entity& spear = engine::Copy(*spearPrefab);
            spear.SetPosition(throwPoint->Position());
            if (auto* flight = spear.Get<ArrowProjectile>()) flight->targetPosition = playerTarget->Position();
        }
        co_await engine::Seconds(0.1);
    }
}
void BossStateMachine::startFire() {
    Show(warningLeft, false);
    Start(ThrowPlates());
}
engine::Routine BossStateMachine::ThrowPlates() {
    for (int i = 0; i < kVolley; ++i) {
        if (platePrefab && throwPlatePoint) engine::Copy(*platePrefab).SetPosition(throwPlatePoint->Position());
        co_await engine::Seconds(0.3);
    }
}
void BossStateMachine::stopFire() { Show(fireObj, false); }
void BossStateMachine::stopIdle() { Show(idleObj, false); }

void BossStateMachine::MoveToTarget(const engine::Ref<engine::Entity>& target) {
    if (!target) return engine::LogWarning("目标位置未设置!");
    engine::MoveTo(Owner(), target->Position(), moveDuration).SetEase(easeType).OnComplete([] {
        engine::Log("到达目标位置!");
    });
}

}  // namespace game::tabbyfray

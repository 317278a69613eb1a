#pragma once
#include "engine/motion/Tween.h"
#include "engine/motion/animators/Animator.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"

namespace game::tabbyfray {

enum class BossState : std::int32_t { ThrowSpear, FireBreath, Idle, Hit };
DESCRIBED_ENUM(BossState, ThrowSpear, FireBreath, Idle, Hit)

// Chooses what Emberpaw does in each bar: spears, plates or a rest, by weight, and never the same four times in a row.
// What he throws comes as the next bar ends, after a warning.
class BossStateMachine final : public engine::Component {
public:
    BossState currentState = BossState::Idle;
    engine::Ref<engine::Entity> spearPrefab, throwPoint, platePrefab, throwPlatePoint;
    engine::Ref<engine::Entity> bossPos2, fireObj, idleObj;
    engine::Ref<engine::Entity> warningUp, warningLeft;  // warnings before spears and before plates
    std::vector<engine::Ref<engine::Sprite>> StateImgs;
    float moveDuration = 10;
    engine::Ease easeType = engine::Ease::OutQuad;
    int throwWeight = 1, fireWeight = 1, idleWeight = 2;
    bool activeMechine = true;
    bool enterKill = false;  // the last fight: no more warnings

    void OnRhythmCallBack(E_RhythmToAction action);
    void SwitchToNextState();
    void EnterCurrentState() { ChangeState(currentState); }
    void ChangeState(BossState state);  // does at once what the state stands for
    BossState GetRandomWeightedState() const;
    void UpdateTotalWeight() { totalWeight = throwWeight + fireWeight + idleWeight; }
    void UpdateEnterSkillState(bool isEnter) { enterKill = isEnter; }
    void CallOff();  // cancels the attack that he has prepared
    bool IsWarning() const;
    void MoveToTarget(const engine::Ref<engine::Entity>& target);
    void MoveToPos() { MoveToTarget(bossPos2); }
    void PlayThrow() { Play("ThrowState"); }
    void PlayPlate() { Play("PlateState"); }
    void PlayIdle() { Play("IdleState"); }
    void startThrow();
    void startFire();
    void stopFire();
    void stopIdle();
    DESCRIBED(BossStateMachine, currentState, spearPrefab, throwPoint, platePrefab, throwPlatePoint, bossPos2, fireObj,
              idleObj, warningUp, warningLeft, StateImgs, moveDuration, easeType, throwWeight, fireWeight, idleWeight,
              activeMechine, UpdateEnterSkillState, startThrow, startFire, stopFire, stopIdle)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    void Play(const char* state);
    engine::Routine ThrowSpears();
    engine::Routine ThrowPlates();
    BossState previousState = BossState::Idle, stateBeforePrevious = BossState::Idle;
    int consecutiveCount = 1, totalWeight = 0;
    bool isAdd = false;
    engine::Tween attack_;  // the attack that has been prepared
};

}  // namespace game::tabbyfray

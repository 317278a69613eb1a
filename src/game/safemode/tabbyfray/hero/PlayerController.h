#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/hero/IHero.h"
#include "game/safemode/tabbyfray/hero/Talk.h"

namespace game::tabbyfray {

class AtkThrowMissie;
class Character;
class PhysicsCheck;
class PlayerAnimation;

// The hero of chapter 1: does what was drummed.
class PlayerController final : public engine::Component, public IHero {
public:
    float moveDistance = 10, moveTime = 1.5f;  // length and duration of one step
    float atkDelayTime = 0;
    float radius = 1.5f;
    engine::Ref<engine::Entity> point, currentRespawnPoint;
    bool isHurt = false, isDead = false, isMoving = false;
    bool isLevelWinMove = false;

    void RhythmActionCallBack(E_RhythmToAction actionType);
    void PlayerMove();      // one step to the right
    void PlayerMoveBack();  // to where the last one began
    // Without a command, for the levels. The walk of a winner raises no dust.
    void PlayerMove(const engine::Ref<engine::Entity>& target, float moveT);
    void PlayerMove(engine::Vec3 targetPos, float moveT, const engine::Delegate<void()>& moveEndCall, bool needSmoke);
    void PlayerAtk();
    void Defense(float time);
    void PlayRainSkill();
    void PlaySpecialAtk();

    void PlayerInvulnerable(bool isInvulnerable) override;
    void EndHurt() override { isHurt = false; }
    void GetHurt(engine::Ref<engine::Entity> attacker);
    void PlayerDead();
    void Restart();
    void SetCurrentRespawnPoint(const engine::Ref<engine::Entity>& respawnPoint);
    DESCRIBED(PlayerController, moveDistance, moveTime, atkDelayTime, radius, point, currentRespawnPoint, Restart)

private:
    void OnCreated() override;
    void OnFirstFrame() override { TellHp(); }
    void OnFrame() override;
    void OnDestroyed() override { listeners_.Clear(); }
    void TellHp() const;
    void ShowShield(bool on);
    void StopRain();
    void EndStep();  // before another move takes over

    engine::Ref<PlayerAnimation> _playerAnimation;
    engine::Ref<Character> _character;
    engine::Ref<PhysicsCheck> _physicsCheck;
    engine::Ref<AtkThrowMissie> _atkThrowMissie;
    engine::Ref<engine::Entity> _rainObj;
    engine::Vec3 _lastPos{0};  // where the last step began; before the first one that is the start of the way
    engine::Tween _moveTweenCore;
    Talk talk_;
    EventListeners listeners_;
};

}  // namespace game::tabbyfray

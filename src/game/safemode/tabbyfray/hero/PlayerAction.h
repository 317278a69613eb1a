/*
 * Declares a hero who is steered from several sides: attack types arrive through
 * RhythmAtkCallBack, running through PlayerMove and collisions through OnContactEnter. He
 * implements IHero just as PlayerController does, so PlayerMgr and PlayerControllerAnim can make
 * him invulnerable or end his hurt state without knowing which hero they hold.
 */
#pragma once
#include "game/safemode/tabbyfray/beat/RhythmActions.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/hero/IHero.h"
#include "game/safemode/tabbyfray/hero/Talk.h"

namespace engine {
class Animator;
class Body;
}  // namespace engine

namespace game::tabbyfray {

class Character;
class PhysicsCheck;

// The hero of the yard: runs freely, falls and bounces, and strikes as the two-key judge says.
class PlayerAction final : public engine::Component, public IHero {
public:
    float MoveSpeed = 8, JumpPower = 12, HurtPower = 4;
    // Same default as Talk::radius, the reach within which Space finds someone to talk to.
    float radius = 1.5f;
    engine::Ref<engine::Entity> point, currentRespawnPoint;
    bool isHurt = false, isDead = false, CanJump = false;

    void RhythmAtkCallBack(E_RhythmToAttack atkType);
    void PlayerMove(float num);  // -1 to 1
    void Atk();
    void RemoteAtk();
    void Defense(float time);
    void Jump();
    void IsJumping();
    void ApplyBounce(float force, bool resetVelocity);
    void ChangeSpaceJump();
    void FinalAtk();

    void PlayerInvulnerable(bool isInvulnerable) override;
    // PlayerControllerAnim gets here through IHero when the animator leaves a state, so the end of
    // the hurt state is tied to the animation graph.
    void EndHurt() override { isHurt = false; }
    void GetHurt(engine::Ref<engine::Entity> attacker);
    void PlayHurt();
    void PlayerDead();
    void PlayDeadAnim();
    void Restart();
    void SetCurrentRespawnPoint(const engine::Ref<engine::Entity>& respawnPoint);
    DESCRIBED(PlayerAction, MoveSpeed, JumpPower, HurtPower, radius, point, currentRespawnPoint, Jump)

private:
    void OnCreated() override;
    void OnFirstFrame() override { TellHp(); }
    void OnFrame() override;
    void OnDestroyed() override;
    void OnContactEnter(const engine::Contact& contact) override;
    void DeveloperKeys();
    void TellHp() const;
    engine::Ref<engine::Body> _rb;
    engine::Ref<engine::Animator> _anim;
    engine::Ref<Character> _character;
    engine::Ref<PhysicsCheck> _physicsCheck;
    int _direction = 1;
    Talk talk_;
    EventListeners listeners_;
};

}  // namespace game::tabbyfray

#pragma once
#include "engine/motion/animators/Animator.h"
#include "game/safemode/tabbyfray/enemies/BaseState.h"
#include "game/safemode/tabbyfray/hero/Character.h"

namespace engine {
class Body;
}  // namespace engine

namespace game::tabbyfray {

class PhysicsCheck;

enum class E_PicFace : std::int32_t { Left, Right };
DESCRIBED_ENUM(E_PicFace, Left, Right)

// Whoever stands in the hero's way. What it does is its state; what hurts and kills it comes from its Character.
class Enemy : public engine::Component {
public:
    float normalSpeed = 0, hurtPower = 0;
    E_PicFace PicFace = E_PicFace::Left;  // where its picture looks
    float currentSpeed = 0;
    float faceDirX = 0;  // above 0 when it looks to the right
    bool wait = false, isHurt = false, isDead = false;

    virtual void Move();
    virtual void OnGetDamage(engine::Ref<engine::Entity> from);
    virtual void OnDie();
    virtual void DestroyAfterAnimation();
    void EndHurt() { isHurt = false; }
    void TurnAround();
    PhysicsCheck* Sensor() const { return physicsCheck.Get(); }
    Character* Hp() const { return character.Get(); }
    engine::Animator* Anim() const { return anim.Get(); }

protected:
    // Overrides call the base class first.
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnFixedStep() override;
    void OnDestroyed() override;
    void SetBool(const char* flag, bool on) const;
    void SetTrigger(const char* trigger) const;
    DESCRIBED(Enemy, normalSpeed, hurtPower, PicFace, DestroyAfterAnimation, EndHurt)

    std::unique_ptr<BaseState> currentState;
    engine::Ref<engine::Body> _rb;
    engine::Ref<engine::Animator> anim;
    engine::Ref<PhysicsCheck> physicsCheck;
    engine::Ref<Character> character;
    engine::Ref<engine::Entity> attacker;
};

}  // namespace game::tabbyfray

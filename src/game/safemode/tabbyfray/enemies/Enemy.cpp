#include "game/safemode/tabbyfray/enemies/Enemy.h"

#include <cmath>

#include "engine/space/Body.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/hero/PhysicsCheck.h"

namespace game::tabbyfray {

void Enemy::OnCreated() {
    _rb = Owner().Get<engine::Body>();
    anim = Owner().Get<engine::Animator>();
    physicsCheck = Owner().Get<PhysicsCheck>();
    character = Owner().Get<Character>();
    currentSpeed = normalSpeed;
    if (!character) return;
    character->OnGetDamage += {this, &Enemy::OnGetDamage};
    character->OnDie += {this, &Enemy::OnDie};
}
void Enemy::OnEnabled() {
    if (currentState) currentState->OnEnter(*this);
}
void Enemy::OnFrame() {
    faceDirX = Owner().LocalScale().x * (PicFace == E_PicFace::Right ? 1.0f : -1.0f);
    if (currentState) currentState->LogicUpdate();
}
void Enemy::OnFixedStep() {
    if (currentState) currentState->PhysicUpdate();
}
void Enemy::OnDestroyed() {
    if (const auto last = std::exchange(currentState, nullptr)) last->OnExit();
}

void Enemy::SetBool(const char* flag, bool on) const {
    if (anim) anim->SetBool(flag, on);
}
void Enemy::SetTrigger(const char* trigger) const {
    if (anim) anim->SetTrigger(trigger);
}

void Enemy::Move() {
    if (_rb) _rb->velocity.x = faceDirX * currentSpeed;
}
void Enemy::TurnAround() {
    const engine::Vec3 scale = Owner().LocalScale();
    Owner().SetLocalScale({-scale.x, scale.y, scale.z});
}
void Enemy::OnGetDamage(engine::Ref<engine::Entity> from) {
    attacker = from;
    isHurt = true;
    SetTrigger("hurt");
    const float way = from ? Owner().Position().x - from->Position().x : 0;
    if (_rb && std::abs(way) > 0.00001f) _rb->Push({way > 0 ? hurtPower : -hurtPower, 0});
}
void Enemy::OnDie() {
    Owner().layer = kIgnoreRaycast;
    SetBool("dead", true);
    isDead = true;
    if (_rb) _rb->velocity = {0, 0};
}
void Enemy::DestroyAfterAnimation() { engine::Destroy(Owner()); }

}  // namespace game::tabbyfray

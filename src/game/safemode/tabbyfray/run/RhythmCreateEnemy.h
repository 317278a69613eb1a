#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/enemies/Enemy.h"

namespace engine {
class BoxCollider;
class CapsuleCollider;
class SpriteRenderer;
}  // namespace engine

namespace game::tabbyfray {

// One of the band that comes at the hero of chapter 2. Its arrow says how to strike it.
class RhythmCreateEnemy final : public Enemy {
public:
    float moveTime = 5;  // then it goes back to its pool, unless it was beaten
    int createId = 0, picId = 0;
    bool isLeft = false;
    float timeCounter = 0;  // seconds under way
    void Init(int newPicId, int newCreateId, float moveSpeed, float newMoveTime);
    void OnDie() override;
    void DestroyAfterAnimation() override;
    DESCRIBED(RhythmCreateEnemy, moveTime)

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnContactEnter(const engine::Contact& contact) override;
    void GoBack();
    engine::Ref<engine::CapsuleCollider> _collider;  // touching it hurts the hero
    engine::Ref<engine::BoxCollider> _boxCollider;   // a strike must meet it
    engine::Ref<engine::SpriteRenderer> spriteRenderer, _srArrow;
    engine::Tween return_;
};

}  // namespace game::tabbyfray

#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/kit/signals/Listener.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/hero/IHero.h"
#include "game/safemode/tabbyfray/input/RhythmInput.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game::tabbyfray {

class AttackRangeDetector;
class Character;

// The hero of chapter 2. He runs on the spot and strikes to the left or to the right, which is to say: foes with that
// arrow.
class Player2Controller final : public Listener, public IHero {
public:
    engine::Ref<engine::SpriteRenderer> srBossAtkTip;  // shown while Gruffpaw is about to charge
    bool isHurt = false, isDead = false, isMoving = false;

    void OnPlayerInput(const RhythmAction& context);
    void PerformAttack(engine::Vec2 direction);
    void PlayerAtk(bool isLeft);
    void Defense(float time);
    void PlayerInvulnerable(bool isInvulnerable) override;
    void EndHurt() override { isHurt = false; }
    void GetHurt(engine::Ref<engine::Entity> attacker);
    void PlayerDead();
    // --- called by his clips
    void PlayLeftSound();
    void PlayRightSound();
    DESCRIBED(Player2Controller, srBossAtkTip, PlayLeftSound, PlayRightSound)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnLevelWin() { isMoving = false; }
    void OnBossAtkTip(bool isShow);
    void TellHp() const;
    engine::Ref<AttackRangeDetector> attackRangeDetector;
    engine::Ref<Character> _character;
    engine::Ref<engine::Animator> _animator;
    RhythmInput _input;
    EventListeners listeners_;
};

}  // namespace game::tabbyfray

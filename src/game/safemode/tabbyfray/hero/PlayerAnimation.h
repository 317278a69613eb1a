/*
 * Offers the hero's one-shot animations as plain calls, so that PlayerController needs no trigger
 * or sound names. Some calls start their sound together with the trigger; attack, rain and shield
 * pass none, and have sound methods of their own for the clips to call.
 */
#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game::tabbyfray {

class PlayerController;

// What is seen and heard of the hero of chapter 1.
class PlayerAnimation final : public engine::Component {
public:
    void PlayerAtk() { Trigger("isAtk"); }
    void PlayRain() { Trigger("rain"); }
    void PlayShield() { Trigger("shield"); }
    void PlayHurt() { Trigger("hurt", "CharacterHurt"); }
    void PlayLeft() { Trigger("leftTrigger", "rua_left"); }
    void PlayRight() { Trigger("rightTrigger", "dong_right"); }
    void PlayUp() { Trigger("upTrigger", "dang_up"); }
    // --- called by his clips
    void PlaySmokeSound();
    void PlayAtkSound();
    void PlayShieldSound();
    void PlayRainSound();
    DESCRIBED(PlayerAnimation, PlaySmokeSound, PlayAtkSound, PlayShieldSound, PlayRainSound)

private:
    void OnCreated() override;
    void OnFrame() override;
    // Without a sound name the trigger is set silently.
    void Trigger(const char* name, const char* sound = nullptr);
    engine::Ref<engine::Animator> _animator;
    engine::Ref<PlayerController> _playerController;
};

}  // namespace game::tabbyfray

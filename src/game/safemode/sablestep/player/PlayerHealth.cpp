// Damage, healing, death and the two ways out of a fight.
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/sablestep/SafeModeSableclashGlobalService.h"
#include "game/safemode/sablestep/Utils.h"
#include "game/safemode/sablestep/fight/CombatController.h"
#include "game/safemode/sablestep/fight/ScoreController.h"
#include "game/safemode/sablestep/player/PlayerController.h"

namespace game::sablestep {

void PlayerController::PlaySound(const engine::Ref<engine::Clip>& clip) {
    audioSource->SetClip(clip);
    audioSource->Play();
}

// ---------------------------------------------------------------- damage
void PlayerController::TakeDamage(int damage, bool miss) {
    if (death || isSafe_) return;
    ShowHealthBar();
    miss ? MissSoundEffect() : HurtSoundEffect();
    health -= damage;
    if (health < 1) return Death();
    immunity_.End();
    immunity_ = Start(Immunity());
}
engine::Routine PlayerController::Immunity() {
    isImmune = true;
    co_await engine::Seconds(playerStats.immuneSpeed);
    isImmune = false;
    playerSprite->color = {};
    healing_.End();
    healing_ = Start(Heal());
}
engine::Routine PlayerController::Heal() {
    co_await engine::Seconds(playerStats.healSpeed);
    health = playerStats.maxHealth;
}

// ---------------------------------------------------------------- the bar below the feet
void PlayerController::PaintHealthBar(float alpha) const {
    for (const engine::Ref<engine::Entity>& part :
         {healthbarObject, healthbarCurrentObject, healthbarBackgroundObject}) {
        if (!part) continue;
        auto* sprite = part->Get<engine::SpriteRenderer>();
        sprite->color = sprite->color.WithAlpha(alpha);
    }
}

void PlayerController::UpdateHealthbar() {
    engine::Vec3 scale = healthbarCurrentObject->LocalScale();
    if (healthbarMaxSize == 0) healthbarMaxSize = scale.x;
    const float part = static_cast<float>(health) / static_cast<float>(playerStats.maxHealth);
    const float left = healthbarMaxSize * std::clamp(part, 0.0f, 1.0f) - scale.x;
    constexpr float kNear = 0.1f;
    if (std::abs(left) > kNear) {
        const float step = healthbarSpeed * engine::TheClock().delta;
        scale.x += std::clamp(left, -step, step);
        healthbarCurrentObject->SetLocalScale(scale);
    } else if (health == playerStats.maxHealth) {
        HideHealthBar();
    }
}

// ---------------------------------------------------------------- death
void PlayerController::Death() {
    if (death || combatController->modApprentice) return;
    canMove = false;
    death = true;
    if (inputPanel) inputPanel->SetActive(false);
    if (!playing) pauseController->Close();  // the pause may have come in the very frame of the blow
    combatController->GameOver();
    GameOverPanel->SetTrigger(Utils::AnimatorRip);
    HideHealthBar();
    DeadSoundEffect();
    immunity_.End();
    healing_.End();
    ripTransition->Owner().SetActive(true);
    ripPanelSelection = 0;
    animator->SetTrigger(Utils::AnimatorDie);
    Start(DeathTimer());
}
engine::Routine PlayerController::DeathTimer() {
    indeathanimation = true;
    co_await engine::Seconds(1);
    indeathanimation = false;
}

void PlayerController::ChangeRIPPanelSelection() {
    ripPanelSelection = 1 - ripPanelSelection;
    ripPanelRetry->SetBool(Utils::AnimatorSelected, ripPanelSelection == 0);
    ripPanelQuit->SetBool(Utils::AnimatorSelected, ripPanelSelection == 1);
    ripPanelSelector->SetTrigger(ripPanelSelection == 1 ? Utils::AnimatorChangeSelQuit : Utils::AnimatorChangeSelRetry);
}
void PlayerController::ConfirmChoice() {
    if (hasWon_ && leaving_.Done()) scoreController->ConfirmChoice();
    else if (death && !indeathanimation) (ripPanelSelection == 0 ? ripRetryButton : ripQuitButton)->Click();
}

// ---------------------------------------------------------------- the ways out
void PlayerController::Restart() { Leave(ripTransition, SafeModeSableclashGlobalService::CurrentScene()); }
void PlayerController::Quit() { Leave(ripPanelReturnMainMenu, safemode::SafeModeSceneName::SafeMode_Sableclash_Home); }

// A second call replaces the first.
void PlayerController::Leave(engine::Ref<engine::Animator> overlay, safemode::SafeModeSceneName scene) {
    SelectSoundEffect();
    isSafe_ = true;
    overlay->Owner().SetActive(true);
    overlay->SetTrigger(Utils::AnimatorNext);
    leaving_.End();
    leaving_ = Start(OpenSoon(scene));
}
engine::Routine PlayerController::OpenSoon(safemode::SafeModeSceneName scene) {
    co_await engine::Seconds(2);
    SafeModeSableclashGlobalService::CurrentScene() = scene;
    safemode::SafeModeSceneManager::LoadScene(scene);
}

}  // namespace game::sablestep

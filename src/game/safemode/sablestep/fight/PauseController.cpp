#include "game/safemode/sablestep/fight/PauseController.h"

#include "engine/motion/animators/Animator.h"
#include "engine/motion/timelines/Timeline.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/sablestep/Tagged.h"
#include "game/safemode/sablestep/Utils.h"
#include "game/safemode/sablestep/fight/AttackController.h"
#include "game/safemode/sablestep/fight/CombatController.h"
#include "game/safemode/sablestep/player/PlayerController.h"

namespace game::sablestep {

void PauseController::AutoAssignReferences() {
    TakeTagged(pauseMenu, "ui-pause-panel");
    TakeTagged(pauseTimerText, "ui-pause-timer");
    TakeTagged(playerController, "Player");
    TakeTagged(resumeButton, "ui-resume-button");
    TakeTagged(retryButton, "ui-retry-button");
    TakeTagged(quitButton, "ui-quit-button");
    TakeTagged(uiFade, "ui-pause-fade");
}

void PauseController::OnFirstFrame() {
    Fade(false);
    const auto bind = [&](const engine::Ref<engine::Button>& button, void (PauseController::*call)()) {
        if (!button) return;
        button->clicked.Clear();
        button->clicked += {this, call};
    };
    bind(resumeButton, &PauseController::Resume);
    bind(retryButton, &PauseController::Retry);
    bind(quitButton, &PauseController::Quit);
}

void PauseController::Fade(bool on) const {
    if (uiFade) uiFade->SetActive(on);
}
void PauseController::ToggleAttacks(bool active) {
    for (const char* tag : {kAttackGround, kAttackWall}) {
        for (const engine::Entity* attack : engine::TheWorld().FindByTag(tag)) {
            if (auto* flight = attack->Get<AttackController>()) flight->attacking = active;
        }
    }
}

// Game time stops, too: a jump under way would otherwise land and count as a miss.
void PauseController::Pause() {
    PlayerController& player = *playerController;
    player.playing = player.canMove = false;
    player.combatTimeline->Pause();
    savedAudioVolume = player.musicSource->Volume();
    audioPosition = player.MusicPosition();
    player.musicSource->SetVolume(0);
    player.musicSource->Stop();
    pauseMenu->SetTrigger(Utils::AnimatorAppear);
    ToggleAttacks(false);
    Fade(true);
    engine::TheClock().scale = 0;
}

void PauseController::PlayConfirm() {
    playerController->audioSource->SetClip(setSelectionSfx);
    playerController->audioSource->Play();
}

void PauseController::Resume() {
    if (!counting_.Done()) return;
    PlayConfirm();
    counting_ = Start(CountDown());
}
engine::Routine PauseController::CountDown() {
    pauseMenu->SetTrigger(Utils::AnimatorResume);
    for (const char* number : {"3", "2", "1"}) {
        pauseTimerText->text = number;
        playerController->audioSource->PlayOneShot(tickCounterSfx);
        co_await engine::UnscaledSeconds(1);
    }
    pauseTimerText->text = "";
    GoOn();
}
void PauseController::GoOn() {
    PlayerController& player = *playerController;
    engine::TheClock().scale = 1;
    pauseMenu->SetTrigger(Utils::AnimatorHide);
    player.playing = player.canMove = true;
    player.musicSource->SetVolume(savedAudioVolume);
    player.StartMusic(audioPosition);
    player.combatTimeline->Play();
    ToggleAttacks(true);
    Fade(false);
}

void PauseController::Close() {
    engine::TheClock().scale = 1;
    pauseMenu->SetTrigger(Utils::AnimatorResume);
    pauseMenu->SetTrigger(Utils::AnimatorHide);
    Fade(false);
}
void PauseController::Retry() {
    PlayConfirm();
    playerController->Restart();
    Close();
}
void PauseController::Quit() {
    PlayConfirm();
    playerController->Quit();
    Close();
}

}  // namespace game::sablestep
